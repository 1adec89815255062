namespace Harborbite.Save.TolmiraFile;

/// <summary>The asset list: one line for each asset, with its path in lower case and the bundle that holds it.</summary>
public sealed class TmResourceInfo : TmFileReadResultBase
{
    public OrderedDictionary<string, string> items { get; } = [];

    public override void Parse(TextReader data)
    {
        items.Clear();
        foreach (var fields in CommaLines.Read(data))
        {
            if (fields is [var path, var bundle, ..] && items.TryAdd(path, bundle))
                continue;
            items.Clear();
            throw CommaLines.Malformed(fields);
        }
    }

    public override void Packet(TextWriter stream)
    {
        foreach (var (path, bundle) in items)
            stream.WriteLine($"{path},{bundle}");
    }
}
