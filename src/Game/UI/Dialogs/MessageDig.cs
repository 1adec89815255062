/*
 * Floats a brief message over a given parent node. MakeMessage builds it from a template,
 * remembers it in digObj and starts a tween chain that destroys it at the end, which lets the next
 * message in.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;

namespace Harborbite.UI.Dialogs;

/// <summary>A short red text that rises and fades. While one runs, others are dropped.</summary>
public static class MessageDig
{
    private const string TemplatePath = Template.Folder + "Dialogs/MessageDialog";
    private const float Rise = 70;
    private const float RiseSeconds = 1;
    private const float FadeSeconds = 0.3f;

    private static readonly PerStart<Node?> digObj = new();

    public static void MakeMessage(Node? parent, int textKey) => MakeMessage(parent, LanguageManager.Instance.GetText(textKey));

    public static void MakeMessage(Node? parent, string message)
    {
        // The running message is shared by all parents, so one shown elsewhere also blocks this
        // one. Nothing is queued.
        if (!parent.IsAlive() || digObj.Value.IsAlive())
            return;
        Node? node = Assets.Load<Template>(TemplatePath)?.Instantiate(parent);
        if (node is null)
            return;
        // Stored only after a successful load, so a missing template does not block later
        // messages.
        digObj.Value = node;
        Label text = node.Child<Label>("Text");
        text.Text = message;
        // The steps run in sequence: 1 second of rising, then 0.3 of fading, so a message holds
        // the slot for about 1.3 seconds.
        new Chain(node)
            .Then(node.MoveBy(Vector2.UnitY * Rise, RiseSeconds).Eased(Ease.Linear))
            .Then(node.FadeTo(0, FadeSeconds))
            .OnComplete(node.Destroy);
    }
}

/// <summary>Lets a clip end its own object.</summary>
public sealed class MessageEnd : Component
{
    public void DestorySelf() => Node.Destroy();
}
