/*
 * Checks the texts of the game in its languages: which column a text comes from, what replaces a
 * missing one, and how times and numbers are written. The constructor loads one small text table
 * for each test, and the tests then switch I18N to a language and ask for results. The current
 * language is static, so Dispose sets it back to Korean before the content goes.
 */
namespace Varnok.Tests;

public sealed class I18NTests : IDisposable
{
    readonly DataContent content = new();

    public I18NTests()
    {
        // "full" has different words under English and EN to show which is taken, and "english"
        // has the older column alone. In "lines" the cell holds a backslash and an n, not a line
        // break.
        content.Rows("Text", "KO,English,EN,DE",
            "full,안녕,Hi there,Hi,Hallo",
            "english,,Old,,",
            "lines,,,one\\ntwo,",
            "timescale_long_day,일,,days,Tage",
            "timescale_short_day,일,,d,T",
            "timescale_short_hour,시간,,h,Std",
            "timescale_short_minute,분,,m,Min",
            "timescale_short_second,초,,s,Sek");
        Assert.True(content.Load());
    }

    public void Dispose()
    {
        I18N.Code = LangCode.KO;
        content.Dispose();
    }

    [Fact]
    public void Texts_wishes_and_names_come_in_the_language_that_was_asked_for()
    {
        var (text, quest, character) = (new TextRow(), new QuestRow { Desc = "KO" }, new CharacterRow { Name = "KO" });
        // Each field gets the name of its language as its text, so a mixed-up field shows at once.
        // Quests and characters have their Korean in the plain Desc and Name, set above; the ?.
        // passes over a language without a field of its own.
        foreach (var language in Enum.GetNames<LangCode>())
        {
            typeof(TextRow).GetField(language)!.SetValue(text, language);
            typeof(QuestRow).GetField("Desc_" + language)?.SetValue(quest, language);
            typeof(CharacterRow).GetField("Name_" + language)?.SetValue(character, language);
        }
        foreach (var language in Enum.GetValues<LangCode>())
            Assert.Equal(Enumerable.Repeat($"{language}", 3), [text.In(language), quest.DescIn(language), character.NameIn(language)]);
    }

    /// <summary>
    /// French has no column in this table, so it shows the whole way down: first EN, then English,
    /// and at last the id itself.
    /// </summary>
    [Theory]
    [InlineData(LangCode.KO, "full", "안녕")]
    [InlineData(LangCode.KO, "english", "")]        // Korean has no fallback
    [InlineData(LangCode.DE, "full", "Hallo")]
    [InlineData(LangCode.FR, "full", "Hi")]
    [InlineData(LangCode.FR, "english", "Old")]
    [InlineData(LangCode.FR, "nowhere", "nowhere")]
    public void A_missing_text_falls_back(LangCode language, string id, string expected)
    {
        // Allowed and not expected, because just one of the cases reports it.
        content.Problems.Allow("Text not found. nowhere");
        I18N.ChangeLanguage(language);
        Assert.Equal(expected, I18N.GetText(id));
    }

    /// <summary>Other programs rely on the platform's numbers. A new name in its list must not change them.</summary>
    [Theory]
    [InlineData(SystemLanguage.Korean, LangCode.KO, 9)]
    [InlineData(SystemLanguage.ChineseSimplified, LangCode.ZH_CN, 2)]
    [InlineData(SystemLanguage.ChineseTraditional, LangCode.ZH_TW, 25)]
    [InlineData(SystemLanguage.German, LangCode.DE, 36)]
    [InlineData(SystemLanguage.French, LangCode.FR, 38)]
    [InlineData(SystemLanguage.Spanish, LangCode.ES, 37)]
    [InlineData(SystemLanguage.Japanese, LangCode.EN, 114)]
    public void The_first_start_speaks_the_language_of_the_device(SystemLanguage device, LangCode expected, int platform)
    {
        // Japanese shows what happens to a device language without a match here: it gets English.
        Application.Language = device;
        Assert.Equal((expected, platform), (I18N.GetSystemLangCode(), (int)I18N.GetQoLocale(expected)));
    }

    [Fact]
    public void Line_breaks_survive_a_second_loading()
    {
        I18N.ChangeLanguage(LangCode.EN);
        // The constructor has loaded the table once already, so this is the second time.
        Assert.True(content.Load());
        Assert.Equal("one\ntwo", I18N.GetText("lines"));
    }

    /// <summary>
    /// The full form leaves out hours when there are none and counts a day as 24 hours, so 1 day
    /// and 3 hours give 27; a second past 72 hours it turns to days. The brief form drops small
    /// units as the time grows: 59:09 loses its seconds and 2:01:00 its minute. The status form
    /// shows two units, so "01:05" is hours and minutes, but "01:30" is minutes and seconds.
    /// </summary>
    [Theory]
    [InlineData(LangCode.EN, "00:59:09", "59:09", "59 m", "59:09")]
    [InlineData(LangCode.EN, "00:00:59", "00:59", "59 s", "00:59")]
    [InlineData(LangCode.EN, "00:01:00", "01:00", "1 m", "01:00")]
    [InlineData(LangCode.EN, "00:01:30", "01:30", "1 m 30 s", "01:30")]
    [InlineData(LangCode.DE, "01:05:00", "01:05:00", "1 Std 5 Min", "01:05")]
    [InlineData(LangCode.EN, "02:00:00", "02:00:00", "2 h", "02:00")]
    [InlineData(LangCode.EN, "02:01:00", "02:01:00", "2 h", "02:01")]
    [InlineData(LangCode.KO, "1.03:05:00", "27:05:00", "27시간", "27:05")]
    [InlineData(LangCode.EN, "3.00:00:00", "72:00:00", "3 days", "72:00")]
    [InlineData(LangCode.DE, "3.00:00:01", "3 T", "3 T", "72:00")]
    public void Remaining_time_in_three_lengths(LangCode language, string span, string full, string brief, string status)
    {
        I18N.ChangeLanguage(language);
        var time = TimeSpan.Parse(span);
        Assert.Equal((full, brief, status), (I18N.GetLocalizedTimeSpan(time), I18N.GetLocalizedTimeSpanShort(time), I18N.GetLocalizedTimeSpanForStatus(time)));
    }

    /// <summary>
    /// French puts a no-break space between the groups. It is written as an escape because it looks
    /// like a plain space; the escape ends after four digits, and the 000 belongs to the number.
    /// </summary>
    [Theory]
    [InlineData(LangCode.KO, "6,000")]
    [InlineData(LangCode.EN, "6,000")]
    [InlineData(LangCode.DE, "6.000")]
    [InlineData(LangCode.FR, "6\u00A0000")]
    public void Large_numbers_are_grouped_as_the_language_does(LangCode language, string expected)
    {
        I18N.ChangeLanguage(language);
        Assert.Equal(expected, I18N.GetNumber(6000));
    }
}
