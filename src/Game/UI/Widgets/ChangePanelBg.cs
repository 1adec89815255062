using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Save;

namespace Harborbite.UI.Widgets;

/// <summary>The panels that have art for each difficulty.</summary>
public enum EChangeBg { ECB_LevelSelectInfo, ECB_Pause, ECB_Target, ECB_LeaderBoard, ECB_Interaction, ECB_GetScoreAnim }

/// <summary>Dresses the panels of a level for its difficulty. The names of such sprites end in its digit.</summary>
public sealed class ChangePanelBg : Singleton<ChangePanelBg>
{
    private const string Folders = "Assets/Textures/UI/ChangePanelBg/Change_";
    private const string CommonPath = Folders + "Common/";
    private const float TitleDelay = 0.1f;

    private static bool IsTournament => PlayerRuntimeData.LevelInfo?.levelType == (int)LevelType.LT_Tournament;

    /// <param name="difference">The difficulty's digit.</param>
    public void ChangeBg(string difference, EChangeBg ecb, params IEnumerable<Node> gos)
    {
        if (IsTournament)
            return;
        foreach (Node node in gos)
        {
            if (node.Get<Image>() is not { Sprite: { } present } image)
                continue;
            string stem = present.Name[..^1];
            string path = (stem is "title_" or "close_" ? CommonPath : FolderOf(ecb)) + stem + difference;
            if (Assets.TryLoad<Sprite>(path + Common.PngSuffix) is not { } sprite)
            {
                Log.Error("图片没找到，检查路径  " + path);
                return;
            }
            image.Sprite = sprite;
        }
    }

    /// <summary>Gives a title the outline that suits its ribbon.</summary>
    public void ChangeTitleTxt(Label txt)
    {
        if (!IsTournament)
            Tween.After(TitleDelay, () => Restyle(txt), txt);
    }

    private static void Restyle(Label title)
    {
        BtnColorType kind = PlayerRuntimeData.LevelInfo?.diff is null or 0 ? BtnColorType.PanelTitle : BtnColorType.DifficultLevel;
        BtnTxtAddShadowOutline style = title.Node.Get<BtnTxtAddShadowOutline>()
            ?? title.Node.Add<BtnTxtAddShadowOutline>(added => added.BtnColor = kind);
        style.SetNewBtnColor(kind);
    }

    private static string FolderOf(EChangeBg panel) => panel switch
    {
        EChangeBg.ECB_LevelSelectInfo => Folders + "LevelSelectInfo/",
        EChangeBg.ECB_Pause => Folders + "Pause/",
        EChangeBg.ECB_Target => Folders + "TargetLoding/",
        EChangeBg.ECB_LeaderBoard => Folders + "LeaderBoard/",
        EChangeBg.ECB_Interaction => Folders + "Interaction/",
        EChangeBg.ECB_GetScoreAnim => "Assets/Textures/UI/ScoreRank/GetScoreAnimPanel/",
        _ => "",
    };
}
