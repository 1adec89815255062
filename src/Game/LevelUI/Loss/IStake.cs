using Harborbite.Core.Language;

namespace Harborbite.LevelUI.Loss;

/// <summary>A feature in which the player loses something by giving a level up.</summary>
public interface IStake
{
    /// <summary>The reminder that tells of it.</summary>
    ResetRemindType Card { get; }

    /// <summary>Of all that are at stake, only the one of the lowest rank has its say.</summary>
    int Rank { get; }

    bool IsAtStake { get; }

    /// <summary>False lets the player go without a word, from this feature or any other.</summary>
    bool IsWorthAReminder => true;

    /// <summary>What leaving the running level costs, in a sentence or a <see cref="Change"/>; null if that is nothing.</summary>
    string? LeavingWarning { get; }

    /// <summary>One line with what the player has now, and what would be left of it.</summary>
    static string Change(int name, object now, object left) => $"{LanguageManager.Instance.GetText(name)} {now} → {left}";

    void FillCard(Node card)
    {
    }
}
