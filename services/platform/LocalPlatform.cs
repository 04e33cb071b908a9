using Engine;
using Varnok;

namespace Services;

/// <summary>
/// Stands in for the publisher's platform. It has one account for each data folder and logs its owner in without asking. This file has
/// that account and its links.
/// </summary>
/// <param name="findFolder">Returns the data folder; called at the first login.</param>
/// <param name="tellOfLoss">Called when the account's key is lost for good and a new account begins.</param>
public partial class LocalPlatform(Func<string> findFolder, Action tellOfLoss) : IPublisherPlatform
{
    const int NO_FILE_ACCESS = -1;

    readonly Lazy<Region> region = new(() => Region.OfMachine);
    PlatformAccount? account;

    public QoLoginType LoginType { get; private set; } = QoLoginType.NotLogined;
    public QoCountry Country => region.Value.Country;
    public string CountryLetterCode => region.Value.CountryCode;
    public QoLocale Locale => region.Value.Locale;

    PlatformAccount Account => account ??= PlayersKey.FindOrDraw(findFolder(), tellOfLoss);

    public bool IsAuthCrashError(int errorCode) => false;
    public void EnterLusk(Action<HvPLuskResult> answer) => Answer(answer, _ => LetIn());
    public void Login(QoLoginType type, Action<HvPLuskLoginResult> answer) => Answer(answer, _ => LetIn());
    public void RecoverUser(Action<HvPLuskLoginResult> answer) => Answer(answer, _ => LetIn());
    public void ShowAccountMenu(Action<HvPLuskLoginResult> answer) => Answer(answer, _ => LetIn());
    public void Logout(Action<HvPLuskResult> answer) => Answer(answer, _ => LoginType = QoLoginType.NotLogined);

    public void GetUserInfo(Action<HvPLuskUserInfoResult> answer) => Answer(answer, result =>
    {
        result.Qosn = Account.SerialNumber;
        result.Token = Account.Token!;
        result.QorCode = Account.SerialNumber.ToString("X");
        result.UserInfo = Profile;
    });

    public void UnregisterService(Action<HvPLuskResult> answer) => Answer(answer, _ =>
    {
        var next = PlatformAccount.Draw();
        next.Write(findFolder());
        account = next;
        LoginType = QoLoginType.NotLogined;
    });

    public void SnsConnect(QoSnsType network, Action<HvPLuskAuthResult> answer) => Answer(answer, _ => ChangeLinks(links => links.Add(network)));
    public void SnsDisconnect(QoSnsType network, Action<HvPLuskAuthResult> answer) => Answer(answer, _ => ChangeLinks(links => links.Remove(network)));

    public void GetSnsConnectionStatus(Action<HvPLuskAuthConnectionStatusListResult> answer) => Answer(answer, result =>
    {
        foreach (var network in Enum.GetValues<QoSnsType>())
            result.List.Add(new(network.ToString().ToLowerInvariant(), network, Account.LinkedNetworks.Contains(network)));
    });

    public void GetSnsUserInfo(QoSnsType network, Action<HvPLuskUserInfoResult> answer) =>
        Answer(answer, result => result.UserInfo = Profile with
        {
            SubId = $"{(int)network}-{Account.SerialNumber}",
            PictureUrl = Portraits.AddressOf(Portraits.PLAYER),
        });

    /// <summary>Lists the neighbours as friends, once the network is linked; before that, the list is empty.</summary>
    public void GetFriends(QoSnsType network, int page, string filter, Action<HvPLuskFriendsResult> answer) => Answer(answer, result =>
    {
        if (Account.LinkedNetworks.Contains(network)) result.Friends.AddRange(Neighbour.All.Select(ProfileOf));
    });

    /// <summary>Sends every answer of the platform, so that a test can spoil or withhold it.</summary>
    protected virtual void Answer<T>(Action<T> answer, Action<T>? fill = null) where T : HvPResult, new()
    {
        var result = new T();
        try
        {
            fill?.Invoke(result);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            EngineConsole.Error("The platform cannot reach its files: " + problem.Message);
            result = new T { ErrorCode = NO_FILE_ACCESS, ErrorText = problem.Message };
        }
        answer(result);
    }

    HvPLuskUserInfo Profile => new() { Qosn = Account.SerialNumber, Name = "Ziriz & Vudivu" };

    static HvPLuskUserInfo ProfileOf(Neighbour neighbour) =>
        new() { Qosn = neighbour.SerialNumber, Name = neighbour.Name, SubId = neighbour.SubId, PictureUrl = Portraits.AddressOf(neighbour.SubId) };

    void LetIn()
    {
        _ = Account;
        LoginType = QoLoginType.GooglePlus;
    }

    /// <summary>Changes the list of linked networks and saves it. When it can't be written, the change is forgotten.</summary>
    void ChangeLinks(Action<HashSet<QoSnsType>> change)
    {
        var changed = Account;
        account = null;
        change(changed.LinkedNetworks);
        changed.Write(findFolder());
        account = changed;
    }
}
