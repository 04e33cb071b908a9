using System.Security.Cryptography;
using System.Text;
using static Quorin.LoadedDLC.LoadState;

namespace Tessaly.Tests;

/// <summary>Tests a new list of content in a folder that has the downloads of an older one.</summary>
public sealed class ReplacedContentTests : RunningDownloads
{
    [Theory]
    [InlineData("sounds", "sounds/town")]
    [InlineData("sounds/town", "sounds")]
    [InlineData("a", "b.part")]
    public void A_new_list_replaces_the_old_one_whatever_its_names_were(string old, string now)
    {
        // In older versions, a list could make a folder with the name of the file that marks a finished download.
        Directory.CreateDirectory(Path.Combine(Copy, "Download.done", "x"));
        Offer(old);
        Assert.Equal(LoadedUpToDate, Load());
        Restart();
        Offer(now);
        Touch("List.txt", now);
        Assert.Equal(LoadedUpToDate, Load());
        Restart();
        Requests();
        Assert.Equal((LoadedUpToDate, "HEAD List.txt"), (Load(), Requests()));
        Assert.False(File.Exists(Path.Combine(Copy, old)));
    }

    /// <summary>Replaces the files on the server by a plain one and its list.</summary>
    void Offer(string name)
    {
        if (Directory.Exists(Served)) Directory.Delete(Served, recursive: true);
        var bytes = Encoding.ASCII.GetBytes("content of " + name);
        FileEx.WriteAllBytes(Path.Combine(Served, name), bytes);
        FileEx.WriteAllText(Path.Combine(Served, "List.txt"), $"{Convert.ToHexString(MD5.HashData(bytes))} {bytes.Length} {name}");
    }
}
