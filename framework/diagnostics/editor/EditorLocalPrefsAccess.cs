namespace Quorin;

/// <summary>An editor's own settings. The program runs without one: reading gives the default value, and writing does nothing.</summary>
public static class EditorLocalPrefsAccess
{
    public static string ProjectPrefix => EnginePath.ProjectPathBase;

    public static bool HasKey(string key) => false;
    public static void DeleteKey(string key) { }

    public static bool GetBool(string key, bool defaultValue = false) => defaultValue;
    public static int GetInt(string key, int defaultValue = 0) => defaultValue;
    public static float GetFloat(string key, float defaultValue = 0) => defaultValue;
    public static string GetString(string key, string defaultValue = "") => defaultValue;
    public static DateTime GetDateTime(string key, DateTime defaultValue = default) => defaultValue;

    public static void SetBool(string key, bool value) { }
    public static void SetInt(string key, int value) { }
    public static void SetFloat(string key, float value) { }
    public static void SetString(string key, string value) { }
    public static void SetDateTime(string key, DateTime value) { }

    public static bool IsJobExecuted(string jobName, int version) => false;
    public static void SetJobDone(string jobName, int version) { }
}
