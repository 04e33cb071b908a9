namespace Varnok;

/// <summary>Which stage is played, and with what: the parameters of one play.</summary>
public class StagePlayInfo
{
    public const string MAIN_GROUP = "Main";

    /// <summary>The key under which the stash keeps the chosen partner.</summary>
    public const string SELECTED_CHARACTER = "SelectedCharacter";

    static readonly string[] music = ["StageBgm01", "StageBgm02", "StageBgm03", "StageBgm04"];

    /// <summary>Empty for a stage that stands in no table.</summary>
    public string StageId = "";

    /// <summary>The stage's file, without folder and extension.</summary>
    public string StageFileName = "";
    public string Group = "";

    /// <summary>Within its group.</summary>
    public int StageNumber;
    public StageSpecialty Specialty;
    public StageKind Kind = StageKind.Etc;
    public bool LoadFromHdd;
    public bool UseBooster1, UseBooster2, UseBooster3;

    /// <summary>Used, but not taken from what the player owns.</summary>
    public bool InfiniteBooster1, InfiniteBooster2, InfiniteBooster3;

    /// <summary>Bombs that lie on the board from the beginning.</summary>
    public int Rocket, Butterfly, Bomb, Cube;
    public PartnerCharacter Partner;

    public static StagePlayInfo CreateWithId(string stageId)
    {
        if (string.IsNullOrEmpty(stageId)) throw new ArgumentException("stageId가 지정되지 않았습니다.");
        return CreateWithRow(GameDB.StageTable.Find(stageId) ?? throw new ArgumentException("지정된 stageId에 해당하는 스테이지가 존재하지 않습니다."));
    }

    /// <summary>The main stage that has this file, or a play of the file alone.</summary>
    public static StagePlayInfo CreateWithFileName(string stageFileName, bool loadFromHdd)
    {
        if (string.IsNullOrEmpty(stageFileName)) throw new ArgumentException("stageFileName이 지정되지 않았습니다.");
        return GameDB.StageTable.Rows.Find(row => row.File == stageFileName && row.Group == MAIN_GROUP) is { } row
            ? CreateWithRow(row)
            : new() { StageFileName = stageFileName, LoadFromHdd = loadFromHdd };
    }

    public static StagePlayInfo CreateWithRow(StageRow row)
    {
        var info = new StagePlayInfo { StageId = row.Id, StageFileName = row.File, StageNumber = row.StageNumber, Group = row.Group, Specialty = row.Specialty };
        info.UpdateKind();
        return info;
    }

    /// <summary>The stage of a group that has the number; none behind the last.</summary>
    public static StagePlayInfo? CreateFrom(string group, int stageNumber) =>
        GameDB.StageTable.Rows.Find(row => row.Group == group && row.StageNumber == stageNumber) is { } row ? CreateWithRow(row) : null;

    /// <summary>For another play of the same stage. The partner is chosen anew.</summary>
    /// <param name="withExtra">With the same boosters and bombs.</param>
    public static StagePlayInfo CreateWithOther(StagePlayInfo copyFrom, bool withExtra)
    {
        var info = (StagePlayInfo)copyFrom.MemberwiseClone();
        info.Partner = default;
        if (withExtra) return info;
        info.UseBooster1 = info.UseBooster2 = info.UseBooster3 = false;
        info.InfiniteBooster1 = info.InfiniteBooster2 = info.InfiniteBooster3 = false;
        info.Rocket = info.Butterfly = info.Bomb = info.Cube = 0;
        return info;
    }

    public void UpdateKind() => Kind = Group switch
    {
        MAIN_GROUP => StageKind.Main,
        _ when Group.StartsWith("Repeat", StringComparison.Ordinal) => StageKind.Repeat,
        _ when Group.StartsWith("NonstopA", StringComparison.Ordinal) => StageKind.NonstopA,
        _ when Group.StartsWith("NonstopB", StringComparison.Ordinal) => StageKind.NonstopB,
        _ when Group.StartsWith("NonstopC", StringComparison.Ordinal) => StageKind.NonstopC,
        _ => StageKind.Etc
    };

    public bool IsNonstopStage() => Kind is StageKind.NonstopA or StageKind.NonstopB or StageKind.NonstopC;
    public bool IsRetriableStage() => !IsNonstopStage();
    public bool IsDifficultStage() => HasSpecialty(StageSpecialty.DifficultLevel);
    public bool HasSpecialty(StageSpecialty specialty) => (Specialty & specialty) != 0;

    /// <summary>Its number; in the studio "2-4" for the fourth stage of the second phase.</summary>
    public string GetStageTitle() =>
        IsNonstopStage() ? NonstopEventDataManager.GetLevelText(phase: Kind - StageKind.NonstopA, level: StageNumber - 1)
        : StageNumber < 1 ? StageId
        : $"{StageNumber}";

    /// <summary>The word before the title: "Stage" or "Runway", in the player's language.</summary>
    public string GetStageLabel() => Kind == StageKind.Repeat ? I18N.GetText("label_runwayStage") : I18N.GetText("label_stage");

    /// <summary>None when the player may choose.</summary>
    public PartnerCharacter GetFixPartnerCharacter() =>
        HasSpecialty(StageSpecialty.FixSelectZiriz) ? PartnerCharacter.Ziriz
        : HasSpecialty(StageSpecialty.FixSelectVudivu) ? PartnerCharacter.Vudivu
        : PartnerCharacter.None;

    public void UpdatePartnerCharacter()
    {
        Partner = GetFixPartnerCharacter();
        if (Partner == PartnerCharacter.None) Partner = (PartnerCharacter)StashStorage.GetInt(SELECTED_CHARACTER, 0);
    }

    /// <summary>The further a player is, the more pieces take turns.</summary>
    public string GetStageBGMName() => StageNumber switch
    {
        <= 9 or >= 10_000_000 => music[0],
        10 => music[1],
        <= 25 => music[EngineRandom.Range(0, 2)],
        <= 40 => music[EngineRandom.Range(0, 3)],
        _ => music[EngineRandom.Range(0, 4)]
    };
}
