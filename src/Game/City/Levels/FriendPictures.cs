using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Online;
using Harborbite.Online.Account;

namespace Harborbite.City.Levels;

/// <summary>Shows the player's friends at the levels of this city that they have reached.</summary>
public sealed class FriendPictures(int city, IReadOnlyDictionary<int, LevelBtn> buttons)
{
    private const string GroupPath = "Assets/Prefabs/LevelSelect/SelBtnFriendInfo.prefab";
    private const int MaxPerLevel = 3;
    private const float StackStep = 9;

    private readonly Dictionary<int, Node> FriendPicOnLevelDic = [];
    private ILookup<int, TmPlayerStatistics>? FriendLevelDic;

    /// <summary>Shows these friends in place of all that were shown.</summary>
    public void CheckCreatFriendPic(IEnumerable<TmPlayerStatistics> friends)
    {
        FriendLevelDic = friends.Where(friend => friend.City == city).ToLookup(friend => friend.Level);
        foreach (LevelBtn button in buttons.Values)
            CreatFriendPicPropInLevelBtn(button);
    }

    /// <summary>Puts a level's friends beside its button or, while that is not on the map, in its place.</summary>
    public void CreatFriendPicPropInLevelBtn(LevelBtn button)
    {
        HideAt(button.Level);
        if (FriendLevelDic?.Contains(button.Level) != true || Assets.Load<Template>(GroupPath) is not { } template)
            return;
        Node group = template.Instantiate(button.Node.Parent);
        FriendPicOnLevelDic[button.Level] = group;
        group.LocalPosition = button.Node.LocalPosition;
        Node model = group.Child(button.IsShown ? "FriendInBtn" : "FriendOnBtnPos");
        foreach ((int index, TmPlayerStatistics friend) in FriendLevelDic[button.Level].Take(MaxPerLevel).Index())
        {
            Node entry = model.Copy(group);
            entry.Active = true;
            entry.LocalPosition = new Vector2(0, StackStep * index);
            entry.Find("FameArrow")?.Active = index == 0;
            entry.Child("FameNormal").Active = index > 0 || !button.IsShown;
            Common.CheckAndSetPlayerLocalPhoto(entry.Child<Image>("FriendPic"), friend.PicUrl, friend.PlayFabID);
            entry.MoveToBack();
        }
    }

    /// <summary>Takes a level's friends away, as when its button is about to land there.</summary>
    public void HideAt(int level)
    {
        if (FriendPicOnLevelDic.Remove(level, out Node? group))
            group.Destroy();
    }
}
