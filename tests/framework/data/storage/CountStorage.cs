using System.Text;

namespace Quorin.Tests;

/// <summary>Saves a number many times over, so that half a file is easily told from a complete one.</summary>
public class CountStorage : LocalStorage
{
    const int COPIES = 20_000;

    public int Number;

    /// <summary>Replaces writing in the next saves; null to write as usual.</summary>
    public Func<bool>? Trouble;

    public override string SavePath => "Count.txt";

    public override void MakeDefault()
    {
        Number = 0;
        base.MakeDefault();
    }

    public override bool Save()
    {
        if (Trouble != null) return Trouble();
        SafeFile.Write(FullPath, Encoding.ASCII.GetBytes(string.Join('\n', Enumerable.Repeat(Number, COPIES))));
        return true;
    }

    public override bool Load()
    {
        if (!File.Exists(FullPath)) return false;
        var lines = File.ReadAllLines(FullPath);
        return lines.Length == COPIES && lines.Distinct().Count() == 1 && int.TryParse(lines[0], out Number);
    }
}
