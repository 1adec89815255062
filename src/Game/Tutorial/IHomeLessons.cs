namespace Harborbite.Tutorial;

/// <summary>What the lessons that play in the player's home need of it.</summary>
public interface IHomeLessons
{
    static IHomeLessons Current => FeatureList.Of<IHomeLessons>().Single();

    /// <summary>The skins that can be chosen without paying; null while their dialog does not exist.</summary>
    IEnumerable<Node>? OfferedSkins { get; }

    /// <summary>Nothing was ever paid for on the yacht.</summary>
    bool IsUntouched { get; }

    /// <summary>The first piece has its skin.</summary>
    bool HasFurniture { get; }

    /// <summary>Whether a task is paid for and only waits to be finished.</summary>
    bool IsWaitingForFinish(int task);

    /// <summary>Passes on a tap that a lesson has caught.</summary>
    void Tapped(Node thing);

    /// <summary>Shows or hides the arrow that fills while a thing is held.</summary>
    void ShowHold(bool isHeld);

    void OpenSkinsOf(Node thing);
}
