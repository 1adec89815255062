using Harborbite.Engine.Templates;

namespace Harborbite.Core;

/// <summary>Marks a value that stands for a sound. Content writes the sound's name or its number, and 0 for silence.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Parameter)]
public sealed class RefersToSoundAttribute() : RefersToAttribute(kind: null)
{
    protected override string Resolve(string entry)
    {
        int id = Array.Find(SoundIds.All, IsNamed).Id;
        if (id == 0 && entry != "0")
            throw new FormatException($"there is no sound \"{entry}\"");
        return $"{id}";

        bool IsNamed((int Id, string Name) sound) =>
            $"{sound.Id}" == entry || sound.Name.Equals(entry, StringComparison.OrdinalIgnoreCase);
    }
}
