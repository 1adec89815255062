using Harborbite.Core.Utilities;

namespace Harborbite.Save.TolmiraFile;

/// <summary>The content of the save file: the save record as indented JSON, enciphered, on one line of Base64.</summary>
public sealed partial class TmSaveData : TmFileReadResultBase
{
    public TableItem SaveDataItem { get; set; } = TableItem.NewSave();

    public override void Parse(TextReader data) =>
        SaveDataItem = SaveJson.Read(Rijandel.RijndaelDecrypt(data.ReadToEnd(), Rijandel.TmpTestKey));

    public override void Packet(TextWriter stream) => stream.Write(Encipher(SaveJson.Write(SaveDataItem)));

    internal static string Encipher(byte[] json) => Rijandel.RijndaelEncrypt(SaveJson.Indent(json), Rijandel.TmpTestKey);
}
