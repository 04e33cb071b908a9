using System.Globalization;
using System.Text.Json;

namespace Workbench;

/// <summary>What a journey remembers from one visit to the next, with the notes of the current day.</summary>
sealed class JourneyDiary
{
    const int FIRST_HOUR = 7, LAST_HOUR = 22;
    const int FEWEST_WINS = 4, MOST_WINS = 8;

    /// <summary>The diary's file name in the data folder.</summary>
    public const string FILE = "Journey.json";

    /// <summary>Needed to read the diary from its file.</summary>
    public JourneyDiary() { }

    public JourneyDiary(int seed)
    {
        Seed = seed;
        var random = Chance.FromSeed(seed);
        // Begins on any day of the year, and so anywhere in the calendar of events.
        Clock = new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddDays(random.Next(365));
        BeginDay(random);
    }

    public int Seed { get; set; }
    public int Day { get; set; }
    public int Visits { get; set; }

    /// <summary>When the next visit begins, in UTC.</summary>
    public DateTime Clock { get; set; }

    /// <summary>How many stages the player wants to win today. Stages of the runway and the studio count, too.</summary>
    public int WinsWanted { get; set; }
    public int Wins { get; set; }
    public int Losses { get; set; }
    public int QuestsDone { get; set; }

    /// <summary>How often the player has left today because there were no lives.</summary>
    public int WaitsForLives { get; set; }

    /// <summary>How many screens and scenes came by themselves, for each arrival in the town.</summary>
    public List<int> PopUps { get; set; } = [];

    /// <summary>When gifts were paid that may come only once, or not so soon again.</summary>
    public Dictionary<string, Payment> Paid { get; set; } = [];

    /// <param name="Report">The number of the game's report of the payment.</param>
    public readonly record struct Payment(long Report, DateTime Time);

    /// <summary>The names of all screens, scenes, places, stages, lessons and offers that the player has ever met.</summary>
    public SortedSet<string> Met { get; set; } = [];
    public List<string> NewToday { get; set; } = [];

    /// <summary>The name of a stage's lesson in <see cref="Met"/>.</summary>
    public static string Lesson(string gimmick) => $"lesson {gimmick}";

    public static string Offer(string id) => $"offer {id}";

    public static JourneyDiary Read(string file) => JsonSerializer.Deserialize<JourneyDiary>(File.ReadAllText(file))!;

    public void Write(string file) => SafeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(this));

    /// <summary>Notes something that the player has met; true when it is new.</summary>
    public bool Meet(string name)
    {
        if (!Met.Add(name)) return false;
        NewToday.Add(name);
        return true;
    }

    /// <summary>Sets the time of the next visit: a few hours later, when there are lives again, or the next day.</summary>
    public void PlanNextVisit(DateTime end, Random random)
    {
        Visits++;
        var next = end.AddMinutes(random.Next(100, 300));
        var isDayOver = Wins >= WinsWanted || next.Date > end.Date || next.Hour >= LAST_HOUR;
        Clock = isDayOver ? end : next;
        if (isDayOver) BeginDay(random);
    }

    /// <summary>The diary's page about the day that ends.</summary>
    public string Page(string account) =>
        $"day {Day}, {Clock.ToString("ddd d MMM", CultureInfo.InvariantCulture)}: {account}; {Wins} won, {Losses} lost, {QuestsDone} quests, "
        + $"{WaitsForLives} waits for lives; pop-ups {string.Join(' ', PopUps.DefaultIfEmpty())}; new: {string.Join(", ", NewToday.DefaultIfEmpty("nothing"))}";

    void BeginDay(Random random)
    {
        Day++;
        Clock = Clock.Date.AddDays(1).AddHours(FIRST_HOUR).AddMinutes(random.Next(300));
        WinsWanted = random.Next(FEWEST_WINS, MOST_WINS + 1);
        Wins = Losses = QuestsDone = WaitsForLives = 0;
        PopUps.Clear();
        NewToday.Clear();
    }
}
