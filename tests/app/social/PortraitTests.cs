/*
 * Starts the game with odd files in the picture folder and a small web server that answers well,
 * with nothing, with words or not at all, depending on the path. Want sends a list of people to
 * the downloader and waits for the last one, whose picture shows that the failures before it have
 * not stopped the rest. Then the file names and the number of requests are compared.
 */
using Services;

namespace Tessaly.Tests;

/// <summary>Tests the folder of profile pictures with a server that fails in different ways.</summary>
public sealed class PortraitTests
{
    [Fact]
    public void Whatever_goes_wrong_with_some_pictures_the_others_arrive()
    {
        using var game = new RunningGame(folder =>
        {
            var pictures = Directory.CreateDirectory(Path.Combine(folder, SnsImageDownloader.BaseFolder)).FullName;
            foreach (var name in (string[])["notes", "a_b.c", "1_damaged_a.jpg", "1_left_a.jpg"]) File.WriteAllText(Path.Combine(pictures, name), "no picture");
        });
        game.StartUp();
        var picture = new WebAnswer(new Texture2D(4, 4).EncodePng(), DateTime.UnixEpoch);
        var requests = 0;
        using var server = new LoopbackServer((_, path) =>
        {
            // Requests may be answered on several threads at once, so a plain increment could lose
            // one.
            Interlocked.Increment(ref requests);
            return path switch
            {
                "/missing" => null,
                "/words" => picture with { Body = "no picture"u8.ToArray() },
                "/silent" => picture with { BreaksOffAfter = 0, Stalls = true },
                _ => picture,
            };
        });

        Want(("missing", "missing"), ("words", "words"), ("silent", "silent"), ("../up", "good?hash=../../x_y"), ("damaged", "good?hash=a"), ("last", "good?hash=a"));
        foreach (var failed in (string[])["missing", "words", "silent"]) game.Problems.Expect($"1_{failed}_.jpg has not come");
        // Names consist of a type, an id and a hash between underscores. Dots, slashes and
        // underscores within a part are escaped, so "../up" stays in the folder and can be read
        // back. The picture of somebody not on the list is deleted, and files with other names
        // stay.
        Assert.Equal("1_%2E%2E%2Fup_%2E%2E%2F%2E%2E%2Fx%5Fy.jpg 1_damaged_a.jpg 1_last_a.jpg a_b.c notes", Pictures());
        Assert.Equal(3, Directory.GetFiles(game.Folder, "*.jpg", SearchOption.AllDirectories).Length);
        Assert.Equal("../up", SnsImageDownloader.ImageInfo.FromImageName(Pictures().Split(' ')[0])!.SnsId);

        Want(("damaged", "good"), ("last", "good?hash=b"));
        // Six requests belong to the first list and one to the new hash of the last person. An
        // address without a hash leaves the picture that is there.
        Assert.Equal(("1_damaged_a.jpg 1_last_b.jpg a_b.c notes", 7), (Pictures(), requests));

        void Want(params (string Id, string Path)[] people)
        {
            var users = people.Select(one => new LuskModule.FacebookUserInfo(new() { SubId = one.Id, PictureUrl = $"{server.Address}/{one.Path}" }));
            new SnsImageDownloader.DownloadCall { List = [.. users] }.Dispatch();
            game.Until(() => GameSystem.FindModule<SnsImageDownloader>()!.Find(SnsImageDownloader.SnsType.Facebook, "last") != null, "waiting for the last");
        }
    }

    static string Pictures() => string.Join(' ', Directory.GetFiles(SnsImageDownloader.BasePath).Select(Path.GetFileName).Order(StringComparer.Ordinal));
}
