using Varnok;

namespace Services.Tests;

/// <summary>Tests the player's account when there is an older one in the same folder.</summary>
public sealed class PlayersKeyTests : ServedAccounts
{
    int losses;

    [Theory]
    [InlineData("gone"), InlineData("empty"), InlineData("half a file")]
    [InlineData("a digit of the number"), InlineData("a digit of the token")]
    public void Whatever_happens_to_the_key_it_is_the_players_account_that_opens(string damage)
    {
        PlatformAccount.Draw().Write(Folder);
        var before = Enter();
        LogIn(new());
        Assert.Equal(before.UserId, Enter().UserId);

        var file = PlatformAccount.PathIn(Folder);
        var text = File.ReadAllText(file);
        if (damage == "gone") File.Delete(file);
        else File.WriteAllText(file, damage switch
        {
            "empty" => "",
            "half a file" => text[..(text.Length / 2)],
            "a digit of the number" => OtherDigitAfter("\"SerialNumber\":"),
            _ => OtherDigitAfter("\"Token\":\""),
        });

        var after = Enter();
        Assert.Equal((false, before.UserId, 0), (after.IsNewUser, after.UserId, losses));
        Assert.Equal(before.UserId, Enter().UserId);
        Assert.False(LogIn(new(), before.LoginKey!, before.QoToken!).Success);
        Assert.True(LogIn(new()).Success);

        string OtherDigitAfter(string name)
        {
            var digits = text.ToCharArray();
            ref var digit = ref digits[text.IndexOf(name) + name.Length];
            digit = digit == '1' ? '2' : '1';
            return new(digits);
        }
    }

    [Fact]
    public void Whoever_deletes_their_account_begins_anew()
    {
        PlatformAccount.Draw().Write(Folder);
        var platform = new LocalPlatform(() => Folder, () => losses++);
        Enter(platform);
        Ask(new CancelMembershipReq());
        platform.UnregisterService(_ => { });
        Assert.True(Enter().IsNewUser);
    }

    /// <summary>Logs in as the game does at each start.</summary>
    LoginReq Enter(LocalPlatform? platform = null)
    {
        LoginReq? login = null;
        (platform ?? new(() => Folder, () => losses++)).GetUserInfo(user => login = LogIn(Me, $"{user.Qosn}", user.Token));
        return login!;
    }
}
