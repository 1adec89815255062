using Harborbite.ConfigureTable;

namespace Harborbite.Items;

/// <summary>The music player's effect: all customers lose their patience more slowly.</summary>
public sealed class PropEffectForSatAllBou : PropEffectDefine.IPropEffectHandler
{
    /// <summary>The share of its usual speed at which patience drains while the effect is on.</summary>
    public float Rate { get; private set; }

    /// <summary>Told whether the effect is on, and its rate, whenever it is switched.</summary>
    public List<Action<bool, float>> eventList { get; } = [];

    public bool Status
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (var listener in eventList.ToArray())
                listener(value, Rate);
        }
    }

    public void Invoke(Effect prop, int count)
    {
        Rate = 100f / (prop.delayCurCustomers + 100);
        if (prop.delayCurCustomers != 0)
            Status = true;
    }

    public void Reset() => Status = false;
}
