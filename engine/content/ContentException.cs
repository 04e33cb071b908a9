namespace Engine;

/// <summary>A mistake in a file of the content tree.</summary>
internal sealed class ContentException(string file, int line, string mistake) : Exception($"{file}:{line}: {mistake}")
{
    public string File => file;
    public int Line => line;
    public string Mistake => mistake;
}
