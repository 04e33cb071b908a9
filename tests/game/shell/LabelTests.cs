/*
 * Loads one scene with a node for each kind of label and checks its text, font, picture or size
 * after a change of language or content. The tests begin in Korean, switch with
 * I18N.ChangeLanguage and read the labels directly, with no frame in between, so updates must
 * happen within the call.
 */
namespace Varnok.Tests;

/// <summary>Tests texts that follow the player's language and shrink to fit.</summary>
public sealed class LabelTests : RunningShell
{
    public LabelTests() : base(
        ("Scenes/Shell", """
            <Scene><Node name="UIRoot" rect="true"><Canvas/>
              <Node name="Yes"><Text font="Fonts/Font_BinggraeBold"/><UILocalize textId="yes"/></Node>
              <Node name="Rate"><Text/><UILocalizeFormat textFormat="{0}/{1}" textIds="yes, no"/></Node>
              <Node name="Away" active="false"><Text/><UILocalize textId="yes"/></Node>
              <Node name="Logo"><UILocalizeSelector KO="./Ko" EN="./En" FR="./Fr"/><Node name="Ko"/><Node name="En"/><Node name="Fr"/></Node>
              <Node name="Own" tag="InvariantFont"><Text font="Fonts/Font_BinggraeBold"/><UILocalize textId="no"/></Node>
              <Node name="Box" size="200 60"><Text font="Fonts/Font_BinggraeBold" fontSize="40"/><ShrinkText fontSize="40" fontSizeMin="12"/></Node>
              <Node name="Long" size="10 10"><Text font="Fonts/Font_BinggraeBold" fontSize="20"/><LayoutOption/></Node>
            </Node></Scene>
            """),
        ("Fonts/Font_BinggraeBold", "<Font families='BM JUA_TTF'/>"),
        ("Fonts/Font_NotoSansBold", "<Font families='Noto Sans CJK KR'/>")) { }

    static Text Label(string name) => TransformEx.Find("UIRoot/" + name)!.GetComponent<Text>()!;

    [Fact]
    public void They_follow_the_language()
    {
        // The format "{0}/{1}" is filled from the ids in textIds in their order, so "yes, no"
        // gives the two words around a slash.
        Assert.Equal(("네", "네/아니요"), (Label("Yes").Value, Label("Rate").Value));
        I18N.ChangeLanguage(LangCode.DE);
        // An inactive label is not translated and stays empty until it is activated; it then takes
        // the current language, not the one the test began with.
        Assert.Equal(("Ja", "Ja/Nein", ""), (Label("Yes").Value, Label("Rate").Value, Label("Away").Value));
        Label("Away").SetActive(true);
        Assert.Equal("Ja", Label("Away").Value);
    }

    [Fact]
    public void Each_language_has_its_font()
    {
        var font = Label("Yes").Font;
        I18N.ChangeLanguage(LangCode.DE);
        // German brings another font to "Yes", while the node tagged InvariantFont keeps the one
        // it had. English goes back to the font used for Korean.
        Assert.Equal((false, true), (Label("Yes").Font == font, Label("Own").Font == font));
        I18N.ChangeLanguage(LangCode.EN);
        Assert.Equal(font, Label("Yes").Font);
    }

    [Theory]
    [InlineData(LangCode.FR, "Fr")]
    [InlineData(LangCode.DE, "En")]     // has no picture of its own
    public void A_picture_for_each_language(LangCode language, string expected)
    {
        I18N.ChangeLanguage(language);
        var logo = TransformEx.Find("UIRoot/Logo")!;
        // Comparing the list of active children with a single name also checks that the other
        // pictures are switched off.
        Assert.Equal([expected], Enumerable.Range(0, 3).Select(i => logo.GetChild(i).Node).Where(node => node.ActiveSelf).Select(node => node.Name));
    }

    [Fact]
    public void A_text_shrinks_into_its_box_and_grows_again()
    {
        var box = Label("Box");
        box.Value = "Yes";
        Assert.Equal(40, box.FontSize);
        box.Value = "The atelier is being tidied up";
        // At 40 the sentence does not fit the box of 200 by 60, so the size drops, but it must
        // stop above the minimum of 12. The next check measures the wrapped height at the size
        // chosen.
        Assert.InRange(box.FontSize, 13, 30);
        Assert.InRange(TextMeasure.Size(box.Value, box.Font, box.FontSize, width: 200).Y, 1, 60);
        box.Value = string.Concat(Enumerable.Repeat("We'll open again soon. ", 20));
        // The sentence has 23 characters, so this makes 460. Shrinking stops at fontSizeMin
        // however long the text is.
        Assert.Equal(12, box.FontSize);
        box.Value = "Yes";
        Assert.Equal(40, box.FontSize);
    }

    [Theory]
    [InlineData(100, -1, 100)]
    [InlineData(1000, -1, 0)]   // narrower than the limit
    public void A_text_asks_for_no_more_room_than_it_may_have(float width, float height, float expected)
    {
        var text = Label("Long");
        text.Value = "The atelier is being tidied up";
        text.GetComponent<LayoutOption>()!.SetMaxSize(width, height);
        text.GetComponent<LayoutOption>()!.CalculateHorizontal();
        // An expected value of 0 stands for the text's own width, which depends on the font and so
        // is read here. Axis 0 is the width; the node's size of 10 plays no part.
        Assert.Equal(expected > 0 ? expected : text.PreferredWidth, LayoutUtility.Preferred(text.RectTr, 0));
    }
}
