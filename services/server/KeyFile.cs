using TindralServerEngine;

namespace Services;

/// <summary>The file with the key of a server that runs by itself; its clients read it, too.</summary>
public static class KeyFile
{
    public static string PathIn(string folder) => Path.Combine(folder, "Server.key");

    /// <summary>Reads a key. Throws an <see cref="IOException"/> that says what is wrong with the file.</summary>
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
