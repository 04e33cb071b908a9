/*
 * Checks that preferences survive from one host to the next, including after their file was
 * damaged. Run stands for one start of the program, and the folder is what the starts share.
 */
namespace Engine.Tests;

public class PreferencesTests
{
    [Fact]
    public void They_outlive_the_host_and_a_damaged_file_is_set_aside()
    {
        var folder = Directory.CreateTempSubdirectory("preferences").FullName;
        try
        {
            Run(folder, () =>
            {
                Preferences.Set("이름", "a \"quoted\"\nline");
                Preferences.Set("gone", "1");
                Preferences.Remove("gone");
            });
            Run(folder, () =>
            {
                Assert.Equal("a \"quoted\"\nline", Preferences.Get("이름"));
                Assert.Equal("none", Preferences.Get("gone", "none"));
            });

            // Single also proves that exactly one preferences file is there, with nothing
            // temporary left beside it.
            var file = Directory.GetFiles(folder, "Pref*").Single();
            // Cuts the JSON off inside a string, as an interrupted write would. The next start
            // must begin empty, keep these bytes under .damaged and still be able to save.
            File.WriteAllText(file, "{\"이름\": \"a");
            Run(folder, () =>
            {
                Assert.False(Preferences.Has("이름"));
                Preferences.Set("new", "2");
            });
            Assert.Equal("{\"이름\": \"a", File.ReadAllText(file + ".damaged"));
            Run(folder, () => Assert.Equal("2", Preferences.Get("new")));
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    /// <summary>
    /// The host is disposed before this returns, so the caller can then read or change the file on
    /// the disk.
    /// </summary>
    static void Run(string folder, Action play)
    {
        using var host = new EngineHost(new() { Headless = true, PersistentFolder = folder });
        play();
    }
}
