using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Save;

namespace Harborbite.City.Levels;

// The light of the level to play next, a new star, and a new button's flight from its building.
public sealed partial class LevelBtn
{
    private const float DelayFirstBtnStopAnimTime = 0.75f;
    private const float DelayStopAnimTime = 2;
    private const float StarSeconds = 1.2f;
    private const float DelayStopGetStarAnimTime = 2;
    private const int LevelMarksPerCity = 100;

    [Child("Color")]
    private readonly ClipPlayer face = null!;

    [Child("BtnLightStart")]
    private readonly Node lightStart = null!;

    private Node? blueBtnPS;
    private Node? levelAnim;
    private Node? newStar;
    private LevelBtnTKFly? flyOut;

    /// <summary>Keeps the glints in front of a button that the tutorial has raised.</summary>
    public void ResetSortingOrder() => blueBtnPS?.Child("Top").Order = Node.EffectiveOrder + 1;

    /// <summary>Lets the button arrive, from <paramref name="startFlyPos"/> if there is one.</summary>
    public void PlayAnim(Node? startFlyPos, float flySpeed)
    {
        levelAnim?.Destroy();
        levelAnim = Make(Effects + "LevelBtnAnim", city.OverGround);
        if (levelAnim is not null)
            Run(FlyIn(levelAnim, startFlyPos, flySpeed));
    }

    /// <summary>Lets the star of a win land, and then the key or ticket fly to where it counts.</summary>
    public IEnumerator<Wait> ShowWin(LevelOutcome win)
    {
        yield return Wait.Until(() => !Global.IsCityCameraMoving);
        newStar = Make(Effects + "LevelGetStarAnim", Node);
        newStar?.LocalPosition = path.StarsPos[StoredStatus - Open - 1];
        yield return Wait.Seconds(StarSeconds);
        LandStar();
        bool hasPrize = win.Keys != 0 || win.Tickets != 0;
        Node? prize = hasPrize ? Make(Template.Folder + "LevelSelect/LevelBtnFlyImg", Node) : null;
        if (prize is null)
        {
            yield return Wait.Seconds(DelayStopGetStarAnimTime - StarSeconds);
            yield break;
        }

        prize.LocalPosition = new Vector2(0, Node.Size.Y);
        flyOut = prize.Require<LevelBtnTKFly>();
        flyOut.SetFlyImgStatus(Level, isK: win.Tickets == 0);
        yield return Wait.For(flyOut.PlayFlyImgAni());
    }

    /// <summary>Leaves the button as it will stay, however far the show of the win has come.</summary>
    public void EndWin()
    {
        LandStar();
        newStar?.Destroy();
        flyOut.Alive()?.End();
    }

    private IEnumerator<Wait> FlyIn(Node effect, Node? start, float speed)
    {
        Vector2 end = Node.Position + new Vector2(0, 0.62f);
        effect.Position = start?.Position ?? end;
        if (start is not null)
        {
            VoiceManager.PlayLevelBtnFlySound();
            yield return Wait.For(effect.MoveTo(end, Vector2.Distance(start.Position, end) * View.PixelsPerUnit / speed));
            effect.Child<Particles>("BtnStarPS").Loop = false;
            yield return Wait.Seconds(0.5);
        }

        effect.Require<ClipPlayer>().Play();
        yield return Wait.Seconds(Level % LevelInfoTable.LevelsPerBlock == 1 ? DelayFirstBtnStopAnimTime : DelayStopAnimTime);
        if (effect.IsDestroyed)
            yield break;
        effect.Destroy();
        RefreshLevelBtn();
        Node.Scale = new Vector2(0.8f);
        Node.ScaleTo(1, 0.2f);
    }

    private void AddBlueBtnPS()
    {
        if (blueBtnPS is not null)
            return;
        if (Make(Effects + "LevelBlueBtnPS", face.Node) is not { } effect)
            return;
        blueBtnPS = effect;
        effect.Name = "blueBtnPS";
        effect.LocalPosition = new Vector2(0, -16.2f);
        After(1, PlayCanSelectedMaxLevelBtnLightStart);
        After(2.7f, () => playBtnIdle(effect));
    }

    private void playBtnIdle(Node effect)
    {
        foreach (Node ring in effect.Child("Bottom").Children)
            ring.Active = true;
        lightStart.Active = false;
        face.Play("BtnSelAnim");
        face.Node.Require<LevelBtnLightImgDoFade>().isPlay = true;
    }

    /// <summary>Greets a level that has just been reached, once.</summary>
    private void PlayCanSelectedMaxLevelBtnLightStart()
    {
        int mark = city.CurrentCityID * LevelMarksPerCity + PlayerRuntimeData.PlayerCanSelectedMaxLevel();
        if (PlayerRuntimeData.GetLevelShowId() >= mark)
            return;
        path.BtnUnlockEffectObj?.Instantiate(lightStart).Get<BtnUnlockEffectSetting>()?.Init(BtnUnlockEffectSort);
        lightStart.Active = true;
        face.Play("btnLightStart");
        PlayerRuntimeData.SetLevelShow(mark);
    }

    /// <summary>The button's own picture has the star from now on; only the sparks of the new one stay.</summary>
    private void LandStar()
    {
        if (!TryDrawWonStar())
            return;
        newStar?.Child("Star").Active = false;
        if (levelStatus == Finished)
            Make(Template.Folder + "Animations/LevThreePassAni", Node)?.SiblingIndex = levelTxt.Node.SiblingIndex;
    }
}
