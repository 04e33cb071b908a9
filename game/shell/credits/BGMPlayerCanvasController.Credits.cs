/*
 * Builds the credits as one long list of text lines and scrolls it upwards, fading lines near both
 * edges of the view. CREDIT_MEMBER_INFOS puts the lines together from People, Places, Group and
 * Blanks; SetupCreditMemberView makes a view for each and collects them in creditMemberViews.
 * RollCredits then moves the list and sets the opacity of those views, so the setup has to come
 * first. It advances by one frame's time, so it should be called once a frame.
 */
namespace Varnok;

// The part of the credits with the scrolling lines: characters, songs, places, and the libraries and fonts in use.
public partial class BGMPlayerCanvasController
{
    const float CREDIT_UNITS_A_SECOND = 30;

    /// <summary>The height at both ends of the list in which a line fades, in canvas units.</summary>
    const float FADE_HEIGHT = 90;
    /// <summary>
    /// The first 8 songs go under one heading and the rest under the next. The blanks after the
    /// thanks let that line rise into view; without them scrolling would end with it at the lower
    /// edge, where lines are faded out.
    /// </summary>
    const int SONGS_ON_SIDE_A = 8, BLANKS_BEFORE_THANKS = 18, BLANKS_AFTER_THANKS = 17;

    [SceneObject(CANVAS + "/Credits/ScrollRect")] readonly ScrollRect creditScrollRect = null!;
    [SceneObject(CANVAS + "/Credits/ScrollRect/Viewport")] readonly RectTransform creditViewport = null!;
    [SceneObject(CANVAS + "/Credits/ScrollRect/List")] readonly RectTransform creditList = null!;

    /// <summary>
    /// Holds blank lines as well, since they are spawned like the others to take up height.
    /// </summary>
    readonly List<CanvasGroup> creditMemberViews = [];

    /// <summary>
    /// Role is empty for blank lines and for each name after the first in a group, so a heading
    /// shows only once.
    /// </summary>
    public readonly record struct CreditMemberInfo(string Role, string Name);

    /// <summary>All lines, in the player's language.</summary>
    static IEnumerable<CreditMemberInfo> CREDIT_MEMBER_INFOS =>
    [
        .. Blanks(1),
        .. People("credit_role_01", "ziriz", "vudivu"),
        .. People("credit_role_02", "ziriz"),
        .. People("credit_role_03", "vudivu"),
        .. People("credit_role_04", "pomma"),
        .. People("credit_role_05", "hobb"),
        .. People("credit_role_06", "nilo", "riruva"),
        .. People("credit_role_07", "fenn"),
        .. People("credit_role_08", "marina", "vudivu"),
        .. People("credit_role_09", "kayla"),
        .. People("credit_role_10", "hobb", "pomma", "vudivu", "nilo"),
        .. People("credit_role_11", "ziriz", "vudivu", "nilo", "fenn", "pomma"),
        .. People("credit_role_12", "marina", "kayla"),
        .. People("credit_role_13", "ziriz", "vudivu", "pomma", "hobb", "nilo", "fenn", "marina", "kayla", "riruva"),
        .. Group("credit_role_14", Songs.Take(SONGS_ON_SIDE_A)),
        .. Group("credit_role_15", Songs.Skip(SONGS_ON_SIDE_A)),
        .. Places("credit_role_16", "ZirizHouse", "RunwayHall", "ComicBookStore"),
        .. Places("credit_role_17", "MarinaBeach", "KaylaCircus", "DizadaRiruva"),
        .. Group("credit_role_18", [".NET (MIT)", "Raylib (zlib)", "Skia (BSD)"]),
        .. Group("credit_role_19", ["Svg.Skia (MIT)", "NVorbis (MIT)", "Json.NET (MIT)", "SQLite (public domain)", "Bouncy Castle (MIT)", "ImageSharp (Apache-2.0)"]),
        .. Group("credit_role_20", ["BM JUA (OFL)", "Dosis (OFL)", "Noto Sans CJK (OFL)"]),
        .. Blanks(BLANKS_BEFORE_THANKS),
        new(Role: "", I18N.GetText("credit_thanks")),
        .. Blanks(BLANKS_AFTER_THANKS),
    ];

    /// <summary>
    /// Without a current playlist there are no songs, and both song groups shrink to a blank line.
    /// </summary>
    static IEnumerable<string> Songs => SoundModule.GetCurrentPlaylist()?.Songs.Select(song => song.Name) ?? [];

    /// <summary>
    /// Each id must exist in the CharacterTable, because the result of Find is used without a null
    /// check.
    /// </summary>
    static IEnumerable<CreditMemberInfo> People([Names(NameKind.Text)] string roleId, params string[] characterIds) =>
        Group(roleId, characterIds.Select(id => GameDB.CharacterTable.Find(id)!.LocalizedName));

    static IEnumerable<CreditMemberInfo> Places([Names(NameKind.Text)] string roleId, params string[] regionIds) =>
        Group(roleId, regionIds.Select(id => I18N.GetText(GameDB.RegionTable.Find(id)!.IconName)));

    /// <summary>
    /// The heading sits on the first name's line and a blank line closes the group: two names give
    /// three lines. With no names the heading is left out too, and only the blank remains.
    /// </summary>
    static IEnumerable<CreditMemberInfo> Group([Names(NameKind.Text)] string roleId, IEnumerable<string> names) =>
        names.Select((name, index) => new CreditMemberInfo(index == 0 ? I18N.GetText(roleId) : "", name)).Concat(Blanks(1));

    static IEnumerable<CreditMemberInfo> Blanks(int count) => Enumerable.Repeat(new CreditMemberInfo(Role: "", Name: ""), count);

    /// <summary>
    /// Only adds lines and removes none, so a second call without clearing would show the credits
    /// twice.
    /// </summary>
    void SetupCreditMemberView()
    {
        foreach (var (role, name) in CREDIT_MEMBER_INFOS)
        {
            var line = TemplatePool.Spawn("UI/CreditMemberView", creditList)!;
            TextExForLocalize.SetText(line.Transform.FindChildByName<Text>("Role")!, role);
            TextExForLocalize.SetText(line.Transform.FindChildByName<Text>("Name")!, name);
            line.SetActive(true);
            creditMemberViews.Add(line.GetComponent<CanvasGroup>()!);
        }
        // Ends any leftover glide from a drag, which could otherwise carry the list away from the
        // top again.
        creditScrollRect.StopMovement();
        creditList.AnchoredPosition = Vector2.Zero;
    }

    /// <summary>Scrolls on from wherever the player has dragged the list.</summary>
    void RollCredits()
    {
        var height = creditViewport.Rect.height;
        // The limit is never negative: a list shorter than the view stays at 0, and Math.Clamp
        // below would throw if its maximum were under its minimum.
        var end = Math.Max(creditList.Rect.height - height, 0);
        var y = Math.Clamp(creditList.AnchoredPosition.Y + CREDIT_UNITS_A_SECOND * Time.UnscaledDelta, 0, end);
        creditList.AnchoredPosition = new(0, y);
        foreach (var line in creditMemberViews)
        {
            // Positions in the list go down from 0, so this is the line's distance below the upper
            // edge of the view. Scrolled by 100, a line at -145 has depth 45 and gets an opacity
            // of 45 / 90 = 0.5; beyond either edge the value is negative and becomes 0.
            var depth = -(y + line.Transform.LocalPosition.Y);
            line.Alpha = Math.Clamp(Math.Min(depth, height - depth) / FADE_HEIGHT, 0, 1);
        }
    }
}
