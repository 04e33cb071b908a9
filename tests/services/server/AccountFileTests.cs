namespace Services.Tests;

public class AccountFileTests : ServedAccounts
{
    [Fact]
    public void A_request_that_fails_midway_is_undone_and_says_so()
    {
        Tamper("CREATE TRIGGER full_disk BEFORE UPDATE ON balances BEGIN SELECT RAISE(FAIL, 'the disk is full'); END");
        var report = Ask(new StagePlayResultReqV3 { PostReportId = 1, IsCleared = true, StageNumber = 1, CoinRewarded = 50 });

        Assert.Equal((false, 0), (report.Success, report.TotalCoinCount));
        Assert.Equal(("stage 1", 0), (Describe(Stored), Stored.LastReportId));
        Assert.Contains("the disk is full", Assert.Single(Warnings));
        Warnings.Clear();

        Tamper("DROP TRIGGER full_disk");
        Assert.Equal((true, 2050), (Ask(report).Success, Stored[ServerItemType.Coin]));
    }

    [Fact]
    public void A_newer_file_is_left_untouched()
    {
        Service.Dispose();
        Tamper("PRAGMA user_version = 1000");
        var bytes = File.ReadAllBytes(DatabasePath);

        Assert.Throws<NewerSchemaException>(() => Start());
        Assert.Equal(bytes, File.ReadAllBytes(Assert.Single(Directory.GetFiles(Folder))));
    }

    [Theory]
    [InlineData(0, 100, 0)]             // the header
    [InlineData(4096, 8192, 0)]         // the pages behind it
    [InlineData(0, 0, 6000)]            // cut short
    public void A_damaged_file_is_set_aside_and_a_new_one_begun(int start, int noise, int lost)
    {
        Service.Dispose();
        var bytes = File.ReadAllBytes(DatabasePath)[..^lost];
        new Random(1).NextBytes(bytes.AsSpan(start, noise));
        File.WriteAllBytes(DatabasePath, bytes);
        File.WriteAllText(DatabasePath + ".damaged", "an earlier one");

        Service = Start();
        Assert.True(Service.WasDamaged);
        Assert.True(LogIn(Me).IsNewUser);
        Assert.Equal(bytes, File.ReadAllBytes(DatabasePath + ".damaged2"));
        Assert.Contains(".damaged2", Assert.Single(Warnings));
        Warnings.Clear();
    }

    [Fact]
    public void A_file_that_cannot_be_opened_is_not_taken_for_damaged()
    {
        Service.Dispose();
        File.Delete(DatabasePath);
        Directory.CreateDirectory(DatabasePath);
        Assert.Throws<IOException>(() => Start());
    }

    [Fact]
    public void Read_only_files_become_writable()
    {
        Service.Dispose();
        // What a killed program leaves.
        File.WriteAllBytes(DatabasePath + "-journal", []);
        var files = Directory.GetFiles(Folder);
        foreach (var file in files) File.SetAttributes(file, FileAttributes.ReadOnly);
        Service = Start();
        Assert.All(files, file => Assert.Equal(FileAttributes.Normal, File.GetAttributes(file)));
    }

    [Fact]
    public void Each_backup_comes_back_as_it_went_in()
    {
        var stamp = new DateTime(2026, 3, 29, 2, 30, 0).AddTicks(1);
        var costumes = (CostumeSolid)Samples.Filled(typeof(CostumeSolid));
        costumes.Timestamp = stamp;
        Ask(new UploadCostumeSolidReq { Solid = new() });
        Ask(new UploadCostumeSolidReq { Solid = costumes });
        Ask(new UploadStorySolidReq { Solid = new() { Timestamp = stamp.AddDays(1) } });
        Ask(new UploadStoryPropSolidReq { Solid = new() { Timestamp = stamp.AddDays(2) } });
        Ask(new UploadStashSolidReq { Solid = new() { Timestamp = stamp.AddDays(3) } });
        Assert.False(Ask(new UploadCostumeSolidReq()).Success);
        Restart();

        var probe = Ask(new ProbeSolidTimestampsReq());
        Assert.Equal(
            [stamp, stamp.AddDays(1), stamp.AddDays(2), stamp.AddDays(3), DateTime.MinValue],
            [probe.CostumeTimestamp, probe.StoryTimestamp, probe.StoryPropTimestamp, probe.StashTimestamp, probe.StoryCharacterTimestamp]);
        Assert.Equal(BytesOf(costumes), BytesOf(Ask(new DownloadCostumeSolidReq()).Solid!));

        static byte[] BytesOf(DataSolid solid) => Samples.Bytes(writer => VarnokSerializeRoutine.Serialize(writer, solid));
    }

    [Fact]
    public void A_backup_that_cannot_be_read_does_not_lock_the_player_out()
    {
        Ask(new UploadStashSolidReq { Solid = new() });
        Tamper("UPDATE solids SET body = x'01FF'");
        var download = Ask(new DownloadStashSolidReq());

        Assert.Equal((true, null), (download.Success, download.Solid));
        Assert.Contains("StashSolid", Assert.Single(Warnings));
        Warnings.Clear();
    }
}
