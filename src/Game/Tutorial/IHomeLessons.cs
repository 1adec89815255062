namespace Harborbite.Tutorial;

/// <summary>What the lessons that play in the player's home need of it.</summary>
public interface IHomeLessons
{
    /// <summary>Whether a task is paid for and only waits to be finished.</summary>
    bool IsWaitingForFinish(int task);

    /// <summary>Passes on a tap that a lesson has caught.</summary>
    void Tapped(Node thing);
}
