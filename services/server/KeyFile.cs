using TindralServerEngine;

namespace Services;

/// <summary>Where a lone server keeps its key, and its clients find it.</summary>
public static class KeyFile
{
    public static string PathIn(string folder) => Path.Combine(folder, "Server.key");

    /// <summary>Throws an <see cref="IOException"/> that says what is wrong with the file.</summary>
    public static FrameCipher Read(string path)
    {
        if (!File.Exists(path)) throw new FileNotFoundException($"There is no key file {path}");
        return FrameCipher.Parse(File.ReadAllText(path)) ?? throw new IOException($"{path} holds no key.");
    }

    public static FrameCipher ReadOrDraw(string path)
    {
        if (!File.Exists(path)) Engine.SafeFile.Write(path, System.Text.Encoding.ASCII.GetBytes(FrameCipher.Draw().Export()), isSecret: true);
        return Read(path);
    }
}
