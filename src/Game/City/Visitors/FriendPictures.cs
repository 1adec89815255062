using Harborbite.City.Levels;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Online;

namespace Harborbite.City.Visitors;

/// <summary>Shows the player's friends at the levels of this city that they have reached.</summary>
public sealed class FriendPictures(int city, IReadOnlyDictionary<int, LevelBtn> buttons)
{
    private const string GroupPath = "Assets/Prefabs/LevelSelect/SelBtnFriendInfo.prefab";
    private const int MostAtALevel = 3;
    private const float StackStep = 9;

    private readonly Dictionary<int, Node> groups = [];
    private ILookup<int, TmPlayerStatistics>? friendsByLevel;

    /// <summary>Places all friends anew, after a login or a change in the list.</summary>
    public void CheckCreatFriendPic()
    {
        HideAllFriendPicWithLevelBtn();
        if (!Global.FBPFmanager.IsPFLogined(social: true))
            return;
        friendsByLevel = Global.FBPFmanager.GetPlayFabFriendStatistics()
            .Where(friend => (friend.MaxLevel >> 12 & 0xF) == city).ToLookup(friend => friend.MaxLevel >> 4 & 0xFF);
        foreach (LevelBtn button in buttons.Values)
            CreatFriendPicPropInLevelBtn(button);
    }

    public void HideAllFriendPicWithLevelBtn()
    {
        friendsByLevel = null;
        foreach (int level in groups.Keys.ToList())
            HideAtEmptyPlace(level);
    }

    /// <summary>Puts a level's friends beside its button or, while that is not on the map, in its place.</summary>
    public void CreatFriendPicPropInLevelBtn(LevelBtn button)
    {
        if (friendsByLevel?.Contains(button.Level) != true || Assets.Load<Template>(GroupPath) is not { } template)
            return;
        HideAtEmptyPlace(button.Level);
        Node group = groups[button.Level] = template.Instantiate(button.Node.Parent);
        group.LocalPosition = button.Node.LocalPosition;
        Node model = group.Child(button.IsShown ? "FriendInBtn" : "FriendOnBtnPos");
        foreach ((int index, TmPlayerStatistics friend) in friendsByLevel[button.Level].Take(MostAtALevel).Index())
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

    /// <summary>Clears a level's place for the button that is about to come.</summary>
    public void HideAtEmptyPlace(int level)
    {
        if (groups.Remove(level, out Node? group))
            group.Destroy();
    }
}
