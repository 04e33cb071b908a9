/*
 * Works the settings panel with clicks in a game without a window, and compares what it shows with
 * the text table, the stored settings and the platform. Open leads from the title through the town
 * to the panel, and the tests build on it. What must differ from the start, such as another
 * platform, is put in place before Open, and what should affect only one button is set after it.
 */
using Services;

namespace Tessaly.Tests;

public sealed class SettingsTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no language, dialog or
    /// account carries over to the next one.
    /// </summary>
    readonly RunningGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_text_on_the_screen_and_every_reminder_follows_the_language()
    {
        Open();
        // The button that should be marked when the dialog opens. It trails the loop by one: the
        // first pass expects EnBtn and clicks DeBtn, the second expects DeBtn and clicks KoBtn.
        var present = "EnBtn";
        foreach (var (language, button) in (ReadOnlySpan<(LangCode, string)>)[(LangCode.DE, "DeBtn"), (LangCode.KO, "KoBtn"), (LangCode.EN, "EnBtn"),
            (LangCode.ZH_CN, "ZhCnBtn"), (LangCode.ZH_TW, "ZhTwBtn"), (LangCode.FR, "FrBtn"), (LangCode.ES, "EsBtn")])
        {
            game.Click("GameSettingDialog/LanguageButton");
            Assert.True(RunningGame.Shows($"DialogCanvas/{present}/Selected"));
            game.Click("DialogCanvas/" + button);
            present = button;
            Assert.Equal((language, language), (I18N.Code, BasicStorage.GetLangCode()));
            // Gathered anew after each switch, because GetText answers in the language of the
            // moment. A label left in the previous language is then missing from the set.
            var known = GameDB.TextTable.Rows.Select(row => I18N.GetText(row.Id)).ToHashSet();
            var texts = new List<Text>();
            SceneNode.Find("GameSettingDialog")!.GetComponentsInChildren(texts);
            // Assert.All passes on an empty list, so the list has to be checked first. The same
            // goes for the reminders below.
            Assert.NotEmpty(texts);
            // The two lines for the support are the same in every language.
            Assert.All(texts.Where(text => text.Name is not ("Version" or "idText")), text => Assert.Contains(text.Value, known));
            var reminders = ((LocalPlatform)Lusk.Platform).Reminders.Reserved;
            Assert.NotEmpty(reminders);
            Assert.All(reminders, reminder => Assert.Equal(BasicStorage.LocalPushes[reminder.Id].GetLocalizedString(), reminder.Text));
        }
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_dialog_takes_the_panels_place_and_the_town_stays_as_dark_as_it_was()
    {
        Open();
        var panel = SceneNode.Find("GameSettingDialog")!.GetComponent<CanvasGroup>()!;
        // Measured before the dialog opens, as this is the value that the frames of both changes
        // are held against.
        var darkness = Darkness();
        var dialog = LanguageDialog.Show(DialogOptions.AutoClose);
        Watch();
        Assert.Equal(0, panel.Alpha);
        dialog.Close();
        Watch();
        Assert.Equal(1, panel.Alpha);

        void Watch()
        {
            for (var frame = 0; frame < 40; frame++)
            {
                game.Frames(1);
                Assert.Equal(darkness, Darkness(), 0.001f);
            }
        }

        // Two dark layers on top of each other let through the product of what each lets through.
        // Two layers of 0.3 give 1 - 0.7 * 0.7 = 0.51, not 0.6, so a plain linear change from one
        // layer of 0.6 to the other would dip halfway and fail.
        static float Darkness() => 1 - (1 - Dim("CustomDialogCanvas/Background")) * (1 - Dim("DialogCanvas/Image"));

        // A layer that isn't there counts as 0, so it leaves the sum to the other one.
        static float Dim(string path) =>
            PlayTarget.Find(path) is { } node ? node.GetComponent<Image>()!.Color.a * node.GetComponentInParent<CanvasGroup>()!.Alpha : 0;
    }

    [Fact]
    public void Whoever_types_a_coupon_is_told_that_there_are_none_yet()
    {
        Open();
        game.Click("GameSettingDialog/CouponButton");
        ((InputDialog)Dialog.CurrentDialog!).Input = "BUTTON";
        game.Click("DialogCanvas/OkButton");
        Assert.Equal(I18N.GetText("dialog_develop"), RunningGame.TextOf("NotificationCanvas/MessageText"));
    }

    [Fact]
    public void The_line_for_the_support_tells_how_the_server_is_now()
    {
        Open();
        Assert.Contains("/ On /", RunningGame.TextOf("GameSettingDialog/Version"));
        GameSystem.FindModule<ServerModule>()!.Close();
        game.Frames(2);
        Assert.Contains("/ Off /", RunningGame.TextOf("GameSettingDialog/Version"));
    }

    [Fact]
    public void No_button_leads_to_a_help_page_that_is_not_there()
    {
        Open();
        Assert.Equal((true, false), (RunningGame.Shows("GameSettingDialog/LogOutButton"), RunningGame.Shows("GameSettingDialog/LuskButton")));
    }

    [Theory]
    [InlineData(0, "dialog_facebookConnected", "FacebookAccount")]
    [InlineData(10009, "dialog_facebookConnectFailed", "FacebookAccountButton")]
    public void Linking_an_account_tells_how_it_went(int code, string textId, string row)
    {
        // Its constructor makes it the current platform, so it has to exist before Open runs the
        // first frames.
        var platform = new MoodyPlatform();
        Open();
        // Set only now, because Enter answers with the same code. Had it been 10009 from the
        // beginning, entering would have been refused instead of asking for a login.
        platform.Refusal = code;
        game.Click("GameSettingDialog/FacebookAccountButton");
        Assert.Equal(I18N.GetText(textId), RunningGame.TextOf("DialogCanvas/ContentText"));
        game.Click("DialogCanvas/OkButton");
        Assert.True(RunningGame.Shows("GameSettingDialog/" + row));
    }

    [Theory]
    [InlineData("LogOutButton", "desc_askLogout")]
    [InlineData("Leave", "desc_withdrawalNotice2")]
    public void Leaving_an_account_is_asked_first(string button, string textId)
    {
        Open();
        game.Click("GameSettingDialog/" + button);
        Assert.StartsWith(I18N.GetText(textId), RunningGame.TextOf("DialogCanvas/ContentText"));
        game.Click("DialogCanvas/CancelButton");
        Assert.Null(Dialog.CurrentDialog);
    }

    /// <summary>
    /// Needs no wait for the title, as Click itself waits until its target is at rest and
    /// uncovered.
    /// </summary>
    void Open()
    {
        game.Click("TitleCanvas/TownButton");
        game.Click("TownMenuCanvas/GameSetting");
    }
}
