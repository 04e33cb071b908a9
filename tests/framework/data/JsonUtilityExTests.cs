/*
 * Checks that lists and dictionaries survive the way to JSON and back, and how texts are escaped.
 */
namespace Quorin.Tests;

public class JsonUtilityExTests
{
    [Fact]
    public void Lists_and_dictionaries_come_back_as_they_were()
    {
        // The old entry shows that reading replaces the content of the target instead of adding to
        // it.
        var list = new List<string> { "old" };
        JsonUtilityEx.FromJson(JsonUtilityEx.ToJson(new List<string> { "a", "b" }, false), list);
        Assert.Equal(["a", "b"], list);
        Assert.Equal("""{"List":[]}""", JsonUtilityEx.ToJson(new List<int>(), false));

        var dictionary = new Dictionary<string, int> { ["old"] = 0 };
        JsonUtilityEx.FromJson(JsonUtilityEx.ToJson(new Dictionary<string, int> { ["x"] = 1, ["y"] = 2 }, true), dictionary);
        Assert.Equal(new() { ["x"] = 1, ["y"] = 2 }, dictionary);
    }

    /// <summary>
    /// Keys and values are two arrays matched by position. The second "a" and its 3 are dropped,
    /// while two keys with one value give null for the whole dictionary.
    /// </summary>
    [Fact]
    public void A_doubled_key_keeps_its_first_value_and_a_key_without_value_spoils_all()
    {
        Assert.Equal(new() { ["a"] = 1, ["b"] = 2 }, JsonUtilityEx.DictionaryFromJson<string, int>("""{"Keys":["a","b","a"],"Values":[1,2,3]}"""));
        Assert.Null(JsonUtilityEx.DictionaryFromJson<string, int>("""{"Keys":["a","b"],"Values":[1]}"""));
    }

    [Theory]
    [InlineData("plain", false, "plain")]
    [InlineData("plain", true, "\"plain\"")]
    [InlineData(null, true, "\"\"")]
    [InlineData("\t'\u0001<\\", false, @"\t\u0027\u0001\u003c\\")]
    public void Escaped_texts_are_safe_in_a_web_page(string? text, bool quotes, string expected) => Assert.Equal(expected, JsonUtilityEx.Escape(text, quotes));
}
