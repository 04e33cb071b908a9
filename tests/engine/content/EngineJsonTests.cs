/*
 * Checks which members EngineJson writes and reads, in which form, and what it does with unknown,
 * missing or malformed input. Animal and Dog hold one example of each case, and Text is the exact
 * JSON expected of them.
 */
using Newtonsoft.Json;

namespace Engine.Tests;

public class EngineJsonTests
{
    /// <summary>
    /// Public fields and the private one marked Setting take part; the unmarked private field, the
    /// NonSerialized one and the properties don't. Age and Secret only let the tests look at the
    /// private fields.
    /// </summary>
    class Animal
    {
        public string Name = "";
        [Setting] int age = 3;
        int secret = 9;
        [NonSerialized] public int Skipped = 1;
        public int Property { get; set; } = 5;
        public int Age => age;
        public int Secret => secret;
    }

    sealed class Dog : Animal
    {
        public Mood Mood = Mood.Gay;
        public Color Coat = new(1, 0.5f, 0);
        public Vector2 Place = new(1, 2);
        public List<int> Bones = [1];
        public string[] Tricks = [];
        public Pair<Animal>? Friends;
    }

    sealed class Pair<T> { public T? First, Second; }

    /// <summary>
    /// Base class fields come first and enums are numbers. The second trick looks like a date,
    /// which Json.NET can turn into a date value, so it proves that strings stay untouched.
    /// </summary>
    const string Text = """{"Name":"Rex","age":3,"Mood":2,"Coat":{"r":1.0,"g":0.5,"b":0.0,"a":1.0},"Place":{"x":1.0,"y":2.0},"Bones":[1],"Tricks":["sit","2020-01-01T00:00:00Z"],"Friends":{"First":{"Name":"Mia","age":3},"Second":null}}""";

    [Fact]
    public void Fields_go_out_and_come_back()
    {
        var dog = new Dog { Name = "Rex", Tricks = ["sit", "2020-01-01T00:00:00Z"], Friends = new() { First = new() { Name = "Mia" } } };
        Assert.Equal(Text, EngineJson.ToJson(dog));
        // Dog has no equality of its own, so the object read back is compared by writing it again.
        Assert.Equal(Text, EngineJson.ToJson(EngineJson.FromJson<Dog>(Text)));
    }

    [Fact]
    public void Unknown_members_are_passed_over_and_missing_ones_keep_their_values()
    {
        var dog = EngineJson.FromJson<Dog>("""{"Wings":{"a":[1]},"age":7,"secret":1,"Skipped":4,"Bones":[5,6]}""");
        Assert.Equal((7, 9, 1, Mood.Gay), (dog.Age, dog.Secret, dog.Skipped, dog.Mood));
        // The list from the text replaces the default [1] and isn't appended to it.
        Assert.Equal([5, 6], dog.Bones);

        EngineJson.Overwrite("""{"Name":"Bo"}""", dog);
        Assert.Equal(("Bo", 7), (dog.Name, dog.Age));
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("{\"Name\":")]
    [InlineData("{} {}")]
    [InlineData("{\"Mood\":{}}")]
    public void Malformed_text_throws(string text) => Assert.ThrowsAny<JsonException>(() => EngineJson.FromJson<Dog>(text));
}
