using System.Runtime.CompilerServices;

namespace Harborbite.Engine;

/// <summary>A static variable that begins anew with every start of the game: keep it in a <c>static readonly</c> field.</summary>
/// <param name="initial">Makes the first value; without it that is the type's default.</param>
public sealed class PerStart<T>(Func<T>? initial = null)
{
    private readonly int slot = Session.NewSlot();

    public ref T Value
    {
        get
        {
            if (Session.Read(slot) is not StrongBox<T> box)
            {
                box = new StrongBox<T>(initial is null ? default! : initial());
                Session.Write(slot, box);
            }
            return ref box.Value!;
        }
    }
}
