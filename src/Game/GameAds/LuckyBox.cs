using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Items.Rewards;

namespace Harborbite.GameAds;

/// <summary>One of the lucky boxes, with what was drawn for it.</summary>
public sealed class LuckyBox : Component
{
    [Child("Gift")] private readonly GiftBox gift = null!;
    [Child("watchAdBtn")] private readonly Button watchAdBtn = null!;

    public IReadOnlyList<Reward> Content { get; private set; } = [];

    /// <param name="index">Also chooses its colour.</param>
    /// <param name="content">Nothing while there are no videos.</param>
    public void Fill(int index, IReadOnlyList<Reward> content)
    {
        Content = content;
        SetOffered(content.Count > 0);
        gift.BounceIn(index + 1);
        After(GiftBox.BounceInSeconds, gift.Idle);
    }

    public void SetOffered(bool isOffered) => watchAdBtn.Interactable = isOffered;

    public void Watch() => Node.GetAbove<LuckyBoxDialog>()!.OnAdsBtnClick(this);

    public void Open() => gift.Open();
}
