using Harborbite.ConfigureTable;

namespace Harborbite.Items;

/// <summary>The booster effects that are more than a flag.</summary>
public static class PropEffectDefine
{
    /// <summary>The effects that have a handler.</summary>
    public enum PropEffectType { Unknown, Satisfaction_All_Double }

    /// <summary>Keeps one effect. Every handler is offered every use, and takes those that concern it.</summary>
    public interface IPropEffectHandler
    {
        bool Status { get; set; }

        void Invoke(Effect prop, int count);

        void Reset();
    }
}
