using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Harborbite.Playtest.Stored;

/// <summary>
/// The samples that the project keeps of all stored forms. What is in them is promised to the players: the game goes on reading it.
/// </summary>
public sealed class SampleFolder(string folder)
{
    private static readonly JsonSerializerOptions layout =
        new() { WriteIndented = true, NewLine = "\n", Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>What players would lose, and what is not promised yet.</summary>
    public IEnumerable<string> Faults()
    {
        List<StoredForm> forms = [.. StoredForms.All()];
        foreach (StoredForm form in forms)
        {
            var sample = new Sample(form, ReadSample(form));
            foreach (string lost in sample.Unknown.Union(form.FindLosses(sample.Content)))
                yield return $"{lost} is lost: give it back its name, or go on reading the old one and translate it in SaveRepair";
            foreach (string added in sample.New)
                yield return $"{added} is new: keep it with \"dotnet run --project tools/Playtest -c Release -- {KeepVerb.VerbName}\"";
        }
        foreach (string name in Directory.GetFiles(folder).Select(path => Path.GetFileNameWithoutExtension(path)))
        {
            if (!forms.Exists(form => form.Name == name))
                yield return $"{name} is lost: no class of that name is stored";
        }
    }

    /// <summary>Adds what the samples lack, and changes nothing that they have.</summary>
    public List<string> AddNew()
    {
        List<string> added = [];
        foreach (StoredForm form in StoredForms.All())
        {
            var sample = new Sample(form, ReadSample(form));
            if (sample.New.Count > 0)
                File.WriteAllText(PathOf(form), sample.Content.ToJsonString(layout) + "\n");
            added.AddRange(sample.New);
        }
        return added;
    }

    private JsonNode? ReadSample(StoredForm form) => File.Exists(PathOf(form)) ? JsonNode.Parse(File.ReadAllText(PathOf(form))) : null;

    private string PathOf(StoredForm form) => Path.Combine(folder, form.Name + ".json");
}
