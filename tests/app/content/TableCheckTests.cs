/*
 * Runs CheckTables.Problems over the shipped tables and over small faulty ones, and looks for the
 * expected complaint in the list it returns. A faulty case first writes its files with Write into
 * a temporary folder, then adds that folder to options.ContentFolders and only then runs the
 * check. xUnit creates a new instance for each test, so folder and options belong to one case
 * alone. The loaded tables outlive the instance, so Dispose has to load them afresh without the
 * faulty files.
 */
namespace Tessaly.Tests;

public sealed class TableCheckTests : IDisposable
{
    const string TEXTS = "ID,KO,English,EN,ZH_CN,ZH_TW,DE,FR,ES\nTYPE,string,string,string,string,string,string,string,string\n";
    const string EVENT_REWARDS = "ID,EventId,Kind,ServerItem,CostumeItem,NoticeText\nTYPE,string,int,List<string>,List<string>,string\n";

    /// <summary>
    /// Field initialisers run before the constructor's body, so the folder exists when the options
    /// take it as PersistentFolder. The name is unique, which keeps cases apart that run at the
    /// same time.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("tables").FullName;
    readonly HostOptions options;

    public TableCheckTests()
    {
        // The one temporary folder holds both the persistent data of the host and the faulty
        // content files, so deleting it in Dispose removes both.
        options = new HostOptions { Headless = true, AssetsFolder = ContentTests.Assets, MoreAssetsFolders = { Launch.OwnAssets }, PersistentFolder = folder };
        options.Assemblies.AddRange(Launch.Assemblies);
    }

    /// <summary>Loads the shipped tables again, because tables stay in memory for the next test.</summary>
    public void Dispose()
    {
        // The folder must leave the list before the reload, or the faulty files would be read
        // again and stay in memory for the next test.
        options.ContentFolders.Clear();
        // The reload happens while a host exists, and that host is disposed of before the folder
        // it uses is deleted.
        using (new EngineHost(options)) GameDB.Reload();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Assert.Empty prints what the collection holds when it fails, so a mistake in the shipped
    /// tables appears with its message in the test's output.
    /// </summary>
    [Fact]
    public void Every_row_of_the_shipped_tables_finds_what_it_names() => Assert.Empty(CheckTables.Problems(options, ""));

    [Fact]
    public void What_is_missing_or_doubled_is_named_with_its_line()
    {
        Write("CSV/ClearReward/ClearReward.csv", """
            ID,ChapterNum,EpisodeNum,Coin,Item
            TYPE,int,int,int,List<string>
            first,1,1,100,Eraser
            first,9,1,100,Star_2
            """);
        Write("CSV/Region/Region.extra.csv", """
            ID,IconName,Maps,WorldMapVisible,IconOffsetX,IconOffsetY,TouchMinX,TouchMinY,TouchMaxX,TouchMaxY,BgmName,StageBgName
            TYPE,string,List<string>,bool,float,float,float,float,float,float,string,string
            Moon,region_Moon,,False,0,0,0,0,0,0,,
            """);
        options.ContentFolders.Add(folder);
        var problems = CheckTables.Problems(options, folder);
        // Given a string, Assert.Contains wants an entry that is equal to it, so path, line number
        // and wording are all checked here. The two checks with a lambda accept any entry that
        // contains the words.
        Assert.Contains(Path.Combine(folder, "CSV/ClearReward/ClearReward.csv") + "(4): first: the id is there twice", problems);
        Assert.Contains(Path.Combine(folder, "CSV/Region/Region.extra.csv") + "(3): Moon: IconName names region_Moon, which is missing", problems);
        Assert.Contains(problems, problem => problem.Contains("its episode has no quests"));
        Assert.Contains(problems, problem => problem.Contains("StartRegionId names ZirizHouse"));
    }

    [Fact]
    public void What_cannot_be_sold_is_named_and_why()
    {
        // Most rows break a rule of their own. "crowded" repeats shopItem=1 and shopItemFirst=1 of
        // "coins" and so collides in both lists, "empty" has neither goods nor costumes, and
        // "invisible" names a jacket that does not exist. "coins" is the sound row that the offers
        // below refer to.
        Write("CSV/Product/Product.csv", """
            ID,Title,Price,Goods,Costumes,OneCostumeOf,ArgMin,ArgMax,Args
            TYPE,string,float,List<string>,List<string>,List<string>,int,int,List<string>
            coins,title_coinPack_1,1,Coin_5,,,0,0,shopItem=1|shopItemFirst=1
            crowded,title_coinPack_1,1,Coin_5,,,0,0,shopItem=1|shopItemFirst=1
            empty,title_coinPack_1,1,,,,0,0,
            jacket,title_coinPack_1,1,Coin_5,Jacket/ziriz/f_jacket_09,,0,0,shopItem=2
            invisible,title_coinPack_1,1,Coin_5,Jacket/ziriz/f_jacket_99,,0,0,
            """);
        // "gone" names a product that the table above lacks. "endless" and "short" have UntilDay 0
        // and no remainTime, so they have no duration, while "bare" has 7 days and fails by its
        // type: Autumn leads to UI/AutumnOfferDialog. The quotes keep the commas of the last
        // column inside one cell.
        Write("CSV/Offer/Offer.csv", """
            ID,Products,UntilDay,SentFrom,SentTo,Args
            TYPE,List<string>,int,int,int,string
            gone,welcome,0,0,0,remainTime=4
            endless,coins,0,0,0,priority=1
            short,coins,0,0,0,
            dressed,jacket,0,0,0,remainTime=4
            bare,coins,7,0,0,"priority=1,type=Autumn"
            gift,FREE|coins,7,0,0,"priority=1,type=Halloween,eventRewardId=offerGift,eventRewardKind=2"
            """);
        options.ContentFolders.Add(folder);
        var problems = CheckTables.Problems(options, folder);
        string[] complaints =
        [
            "crowded: its place in the short list is taken", "crowded: its place in the long list is taken", "empty: it brings nothing",
            "jacket: the coin shop also opens in a stage", "invisible: Costumes names Jacket/ziriz/f_jacket_99", "this piggy bank is missing",
            "gone: Products names welcome", "endless: it lasts no time", "short: it lasts no time", "dressed: the coin shop also sells it in a stage",
            "bare: its dialog names UI/AutumnOfferDialog", "gift: only with a priority and samePidEnable", "gift: its gift has no event reward",
        ];
        // Looks for each complaint anywhere in the list and allows further ones, so a row may
        // break more rules than the one it is here for.
        Assert.All(complaints, complaint => Assert.Contains(problems, problem => problem.Contains(complaint)));
    }

    const string OPENING = "Cutscene/TownCutscene/tc_st01e01s00.json";

    /// <summary>
    /// Puts a Map action in front, so the first action of a case is the second of the script. That
    /// is why an animation without a spawn is reported as "action 2".
    /// </summary>
    static string AtHome(params string[] actions) => Scripts.Of(["'Type': 'Map', 'EpisodeId': 'ZirizHouse'", .. actions]);

    /// <summary>
    /// In an interpolated string a doubled brace stands for a single one, so the result holds a
    /// list with one object.
    /// </summary>
    static string Show(string layer, string prop) =>
        $"'Type': 'Prop', 'PropChangeDataList': [{{'ViewType': '{layer}', 'PropName': '{prop}', 'IsActive': true, 'Delay': 0.0}}]";

    static string Spawn(string who, int x, int y) => $"'Type': 'Spawn', 'CharacterId': '{who}', 'Position': {{'X': {x}, 'Y': {y}}}, 'Direction': 'LeftDown'";

    /// <summary>
    /// Each entry gives a file, its whole text and a part of the expected complaint. "Weiterspielen
    /// bitte" has 13 + 1 + 5 = 19 letters where 15 fit. In the Move case vudivu at (1, 0) and pomma
    /// at (0, 1) stand in the way of ziriz at (0, 0). Fair and Fair_Default both have a reward of
    /// kind 1, which counts as a double although the event ids differ. 3000000000 is above
    /// 2147483647, the largest int, so the row cannot be read.
    /// </summary>
    public static TheoryData<string, string, string> Mistakes => new()
    {
        { "CSV/Text/Text.csv", TEXTS + "hello,a,a,a,a,a,,a,a", "hello: DE is empty" },
        { "CSV/Text/Text.csv", TEXTS + "hello,{0},{0},{0},{0},{0},{0},{1},{0}", "hello: FR has other placeholders than EN" },
        { "CSV/Text/Text.csv", TEXTS + "btn_go,a,a,a,a,a,Weiterspielen bitte,a,a", "btn_go: DE has 19 letters, 15 fit" },
        { "CSV/Text/Text.csv", TEXTS + "tutorial_swap,a,a,a,a,a,a,a,a", "Main_001: Vudivu's lesson names tutorial_vudivu_swap, which is missing" },
        { "UI/Note.xml", """<Node name="Note" active="false"><UILocalize textId="label_typo"/></Node>""", "Note.xml(1): label_typo: there is no such text" },
        { "Scenes/DefaultSounds.xml", "<Scene/>", "Showroom: BgmName names Showroom, which is missing" },
        { OPENING, """{"Actions": [{"Type": "Sound", "Repeat": 1}]}""", "Path: Actions[0].Repeat, No such property: SoundName" },
        { OPENING, AtHome("'Type': 'Sound', 'SoundName': 'BalloonDestroy', 'Repeat': 1"), "the sound BalloonDestroy is not loaded in the town" },
        { OPENING, AtHome("'Type': 'Animation', 'CharacterId': 'ziriz', 'AnimType': 'Cartwheel', 'Repeat': 1"), "\"Cartwheel\" is read as \"Aha\"" },
        { OPENING, AtHome("'Type': 'Animation', 'CharacterId': 'ziriz', 'AnimType': 'Aha', 'Repeat': 1"), "action 2: ziriz is not there" },
        { OPENING, AtHome(Spawn("ziriz", 40, 0)), "where no floor is" },
        { OPENING, AtHome(Spawn("ziriz", 0, 0), Spawn("vudivu", 1, 0), Spawn("pomma", 0, 1), "'Type': 'Move', 'CharacterId': 'ziriz', 'MoveTo': {'X': 3, 'Y': 2}, 'NoAnim': false"), "ziriz has no way" },
        { OPENING, AtHome(Show("Floor", "sofa_new")), "ZirizHouse has no sofa_new in its layer Floor" },
        { OPENING, AtHome(Show("Prop", "sofa_new")), "sofa_new is shown already" },
        { "Level/Main_001.json", "{}", "Main_001: its file Main_001 is missing or cannot be read" },
        { "CSV/EventReward/EventReward.csv", EVENT_REWARDS + "a,Fair,1,Eraser,,\nb,Fair_Default,1,Eraser,,", "b: Fair_Default has two rewards of kind 1" },
        { "CSV/EventReward/EventReward.csv", EVENT_REWARDS + "a,Fair,3000000000,Eraser,,", "row a: Kind" },
    };

    /// <summary>
    /// Runs once for each entry of Mistakes, each time in a new instance with an empty folder, so
    /// one mistake cannot cause the complaint of another.
    /// </summary>
    [Theory]
    [MemberData(nameof(Mistakes))]
    public void A_mistake_is_found(string file, string text, string told)
    {
        Write(file, text);
        options.ContentFolders.Add(folder);
        Assert.Contains(CheckTables.Problems(options, folder), problem => problem.Contains(told));
    }

    /// <summary>
    /// Takes a path relative to the temporary folder. Missing folders on the way are created,
    /// existing ones do no harm, and a file of the same name is replaced.
    /// </summary>
    void Write(string file, string text)
    {
        var path = Path.Combine(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
