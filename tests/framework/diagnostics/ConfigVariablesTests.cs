/*
 * Checks how configuration variables from several sources are merged, and how a file of key=value
 * lines is written and read. Sources are added in turn to one ConfigVariables object, and Text
 * shows the result in its own order, so the tests check that order too.
 */
namespace Quorin.Tests;

public sealed class ConfigVariablesTests() : GameOverContent(
    ("Korba/BuildConfig.xml", """<ConfigVariableAsset><KeyValues Key="Version" Value="1.2" Overload="False"/></ConfigVariableAsset>"""),
    ("Config/Common.xml", """
        <ConfigVariableAsset>
          <KeyValues Key="DLCDownload" Value="False" Overload="True"/>
          <KeyValues Key="Version" Value="9"/>
          <KeyValues Key="Speed" Value="1.5"/>
        </ConfigVariableAsset>
        """))
{
    readonly ConfigVariables config = new();

    [Fact]
    public void The_first_source_wins_unless_a_later_one_overloads()
    {
        config.Add("DLCDownload", "True");
        config.LoadBuildInfoVariables();
        config.Load(Resources.Load<ConfigVariableAsset>("Config/Common")!, overwrite: false);
        // DLCDownload gives way because the later entry sets Overload. Version keeps 1.2 because
        // the 9 comes without it.
        Assert.Equal("DLCDownload=False Version=1.2 Speed=1.5", Text);
        Assert.Equal(1.5f, config.GetFloat("Speed"));
    }

    [Fact]
    public void A_file_of_lines_reads_back_and_names_its_bad_ones()
    {
        var path = Path.Combine(Application.PersistentFolder, "config.txt");
        var asset = new ConfigVariableAsset { Name = "Test" };
        foreach (var key in "bac") asset.Add(key.ToString(), key + " = 1");
        // False means that b existed, but its value is still replaced by 2.
        Assert.False(asset.Add("b", "2"));
        asset.SaveTo(path);
        File.AppendAllText(path, "a=other\nempty=\n=x\n");

        var log = StorageLogOutput.Register(10);
        config.LoadConfigVariableFile(path, overwrite: false);
        // The keys went in as b, a, c and come back sorted. A line is split at its first equals
        // sign, and the later a=other loses without a complaint.
        Assert.Equal("a=a = 1 b=2 c=c = 1", Text);
        Assert.Equal(
            ["ConfigVariables.LoadConfigVariableFile(): Invalid Line: 5 / empty=", "ConfigVariables.LoadConfigVariableFile(): Invalid Line: 6 / =x"],
            log.Entries.EveryLines().Select(entry => entry.Message));
    }

    [Fact]
    public void Switches_are_on_for_true_only()
    {
        config.Set("A", "TRUE");
        Assert.Equal((true, false), (config.GetBool("A"), config.GetBool("A", true)));
        // A missing key starts from the given default, here false, and is toggled to true. Without
        // a default it throws.
        Assert.True(config.ToggleBool("B", false));
        Assert.Equal("No Such Key: C", Assert.Throws<KeyNotFoundException>(() => config.ToggleBool("C")).Message);
    }

    string Text => string.Join(' ', config.KeyValues.Select(pair => $"{pair.Key}={pair.Value}"));
}
