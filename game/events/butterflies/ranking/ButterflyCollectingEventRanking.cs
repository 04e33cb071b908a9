using System.Collections;

namespace Varnok;

/// <summary>The invented rivals of the butterfly hunt. Only a random seed and the top score are saved, which recreate them.</summary>
public class ButterflyCollectingEventRanking : Ranking
{
    public const string RANKING_THUMBS_PATH = "UI/RankingThumbs/img_ranking_thumb_photo_{0:D3}";

    const string SEED_KEY = "ButterflyCollectingEventRanking_Seed";
    const string TOP_SCORE_KEY = "ButterflyCollectingEventRanking_TopScore";
    const string PROCEED_COUNT_KEY = "ButterflyCollectingEventRanking_ProceedCount";
    const double SHARE_WITHOUT_PHOTO = 0.125;
    const int PHOTO_COUNT = 100, TOP_SCORE_SPREAD = 10;

    /// <summary>The butterflies of each rival, as a share of the top score.</summary>
    static readonly float[] BUTTERFLY_COUNT_TABLE =
    [
        1.00f, 0.94f, 0.88f, 0.83f, 0.80f, 0.77f, 0.74f, 0.71f, 0.68f, 0.65f, 0.62f, 0.59f, 0.56f, 0.53f, 0.50f, 0.47f, 0.44f,
        0.41f, 0.38f, 0.35f, 0.33f, 0.31f, 0.29f, 0.27f, 0.25f, 0.24f, 0.23f, 0.22f, 0.21f, 0.20f, 0.19f, 0.18f, 0.17f, 0.16f,
        0.15f, 0.14f, 0.13f, 0.12f, 0.11f, 0.10f, 0.09f, 0.08f, 0.07f, 0.06f, 0.05f, 0.04f, 0.03f, 0.02f, 0.01f,
    ];

    /// <summary>The lowest possible top score at the start and after each increase.</summary>
    static readonly int[] topScores = [30, 50, 80, 110];

    static readonly string[] keys = [SEED_KEY, TOP_SCORE_KEY, PROCEED_COUNT_KEY];

    readonly Dictionary<int, Sprite> sprDic = [];
    readonly Queue<int> sprLoadQueue = new();
    readonly SpriteLoaded spriteLoadedMsg = new();
    [Managed] Chore sprLoadChore = null!;

    public class SpriteLoaded : MessageBase
    {
        public int Index;
        public Sprite Sprite = null!;
    }

    public static string[] NAME_TABLE => ReadNames("UI/Events/Butterfly/RivalNames");

    /// <summary>The names of the rivals with a portrait, in the order of the portraits.</summary>
    public static string[] PHOTOPROFILE_NAME_TABLE => ReadNames("UI/Events/Butterfly/RivalPhotoNames");

    public bool IsExistRanking => keys.All(StashStorage.IntKeys.ContainsKey);
    public int PlayerSeed { get => StashStorage.GetInt(SEED_KEY, 0); set => StashStorage.SetInt(SEED_KEY, value); }
    public int PlayerTopScore { get => StashStorage.GetInt(TOP_SCORE_KEY, 0); set => StashStorage.SetInt(TOP_SCORE_KEY, value); }

    /// <summary>How many times the top score has been increased.</summary>
    public int ProceedCount { get => StashStorage.GetInt(PROCEED_COUNT_KEY, 0); set => StashStorage.SetInt(PROCEED_COUNT_KEY, value); }

    /// <summary>Returns the index of a row's portrait; null for friends, the player and rivals without one.</summary>
    public static int? PhotoOf(RankingInfo info) => !info.IsFriend && int.TryParse(info.Id, out var index) && index is >= 0 and < PHOTO_COUNT ? index : null;

    public void StartNewRanking()
    {
        Clear();
        PlayerSeed = EngineRandom.Range(int.MinValue, int.MaxValue);
        DrawTopScore(proceedCount: 0);
    }

    public void ProceedRanking()
    {
        var next = Math.Max(ProceedCount, 0) + 1;
        if (next < topScores.Length) DrawTopScore(next);
    }

    /// <summary>Replaces all rows by rivals. <see cref="Random"/> gives the same numbers for a seed in every version of .NET.</summary>
    public void CreateRankingInfos()
    {
        base.Clear();
        string[] plainNames = NAME_TABLE, photoNames = PHOTOPROFILE_NAME_TABLE;
        List<int> plain = Shuffled(plainNames.Length), photos = Shuffled(photoNames.Length);
        var random = new Random(PlayerSeed);
        for (var i = 0; i < BUTTERFLY_COUNT_TABLE.Length; i++)
        {
            var score = (int)MathF.Round(BUTTERFLY_COUNT_TABLE[i] * PlayerTopScore);
            var hasPhoto = random.NextDouble() > SHARE_WITHOUT_PHOTO;
            var name = hasPhoto ? photoNames[photos[i]] : plainNames[plain[i]];
            Add(new(hasPhoto ? $"{photos[i]}" : name, name, score), recalculate: false);
        }
    }

    public override void Clear()
    {
        base.Clear();
        sprDic.Clear();
        foreach (var key in keys) StashStorage.RemoveInt(key);
        StorageModule.SaveNow<StashStorage>();
    }

    /// <summary>Returns a portrait. If it isn't loaded yet, it returns null and sends <see cref="SpriteLoaded"/> later.</summary>
    public Sprite? LoadPhotoSprite(int index)
    {
        if (sprDic.TryGetValue(index, out var sprite) && sprite) return sprite;
        if (!sprLoadQueue.Contains(index)) sprLoadQueue.Enqueue(index);
        sprLoadChore.Execute();
        return null;
    }

    protected override bool OnSetup()
    {
        sprLoadChore = Chore.Create(SpriteLoadChore);
        if (!IsExistRanking) return true;
        CreateRankingInfos();
        Recalculate();
        return true;
    }

    static string[] ReadNames([Names(NameKind.Resource)] string path) =>
        Resources.Load<TextResource>(path)!.Text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    void DrawTopScore(int proceedCount)
    {
        PlayerTopScore = topScores[proceedCount] + EngineRandom.Range(0, TOP_SCORE_SPREAD + 1);
        ProceedCount = proceedCount;
    }

    List<int> Shuffled(int count)
    {
        List<int> numbers = [.. Enumerable.Range(0, count)];
        numbers.Shuffle(new Random(PlayerSeed));
        return numbers;
    }

    IEnumerator SpriteLoadChore()
    {
        while (sprLoadQueue.Count > 0)
        {
            yield return WaitFor.Update();
            var index = sprLoadQueue.Dequeue();
            if (Resources.Load<Sprite>(string.Format(RANKING_THUMBS_PATH, index + 1)) is { } sprite)
            {
                spriteLoadedMsg.Index = index;
                spriteLoadedMsg.Sprite = sprDic[index] = sprite;
                spriteLoadedMsg.Dispatch();
            }
            yield return WaitFor.Update();
        }
    }
}
