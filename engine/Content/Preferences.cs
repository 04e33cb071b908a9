namespace Engine;

/// <summary>Small strings that outlive the program, saved at quit at the latest.</summary>
public static class Preferences
{
    public static string Get(string key, string fallback = "") => throw new NotImplementedException();
    public static bool Has(string key) => throw new NotImplementedException();
    public static void Set(string key, string value) => throw new NotImplementedException();
    public static void Remove(string key) => throw new NotImplementedException();
    public static void Save() => throw new NotImplementedException();
}
