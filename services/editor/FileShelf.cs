namespace Services;

/// <summary>Stores files whose names come from outside, safely within one folder.</summary>
public static class FileShelf
{
    const int LONGEST_NAME = 100;

    /// <summary>Stores a file under a free name and returns its path; null for a name with more than letters, digits and ". _ -".</summary>
    public static string? Store(string folder, string name, byte[] data)
    {
        if (name.Length is 0 or > LONGEST_NAME || !char.IsAsciiLetterOrDigit(name[0])) return null;
        if (!name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '_' or '-')) return null;

        Directory.CreateDirectory(folder);
        var path = Path.Combine(folder, name);
        for (var number = 2; Path.Exists(path); number++)
            path = Path.Combine(folder, $"{Path.GetFileNameWithoutExtension(name)}-{number}{Path.GetExtension(name)}");
        using var file = new FileStream(path, FileMode.CreateNew);
        file.Write(data);
        return path;
    }
}
