using System.Globalization;
using Harborbite.Engine.Text;

namespace Harborbite.UI.Texts;

/// <summary>Lets the characters of its label hop one after another, round and round.</summary>
public sealed class TextJumpEffectsPerChar : Component
{
    private const string Unseen = "<color=#00000000>";

    private Label? label;
    private Label hoppingLabel = null!;
    private string whole = "";
    private int nextIndex;
    private Vector2 restPosition;
    private float timeLeft;

    /// <summary>The seconds of one hop.</summary>
    public float EachCharTime { get; set; } = 3;

    public float JumpHeight { get; set; } = 10;

    /// <summary>Moves the hopping character sideways.</summary>
    public float FixPosX { get; set; }

    protected override void Start()
    {
        if (Node.Get<Label>() is not { Text.Length: > 0 } found)
            return;
        label = found;
        whole = found.Text;
        hoppingLabel = new Node("JumpTextChild", Node).Add<Label>();
    }

    protected override void Update(float seconds)
    {
        if (label is null)
            return;
        if (timeLeft <= 0)
        {
            LiftNextCharacter(label);
            return;
        }

        float rise = 1 - Math.Abs(2 * timeLeft / EachCharTime - 1);
        float eased = rise <= 0.5f ? 2 * rise * rise : 1 - 2 * (1 - rise) * (1 - rise);
        hoppingLabel.Node.LocalPosition = restPosition + new Vector2(0, JumpHeight * eased);
        timeLeft -= seconds;
    }

    // The character keeps its room in the label, unseen, so that its neighbours stand still while the copy hops.
    private void LiftNextCharacter(Label label)
    {
        int start = nextIndex;
        int end = start + StringInfo.GetNextTextElementLength(whole, start);
        nextIndex = end % whole.Length;
        label.Text = $"{whole[..start]}{Unseen}{whole[start..end]}</color>{whole[end..]}";
        restPosition = label.BoxesOf(start + Unseen.Length, end + Unseen.Length).FirstOrDefault().Center + new Vector2(FixPosX, 0);
        hoppingLabel.CopyLookFrom(label);
        hoppingLabel.Text = whole[start..end];
        hoppingLabel.Node.LocalPosition = restPosition;
        timeLeft = EachCharTime;
    }
}
