namespace Varnok;

/// <summary>Describes one game of a stage: which stage, and with which partner, boosters and options.</summary>
public class StagePlayInfo
{
    public const string MAIN_GROUP = "Main";

    /// <summary>The key of the saved value with the chosen partner.</summary>
    public const string SELECTED_CHARACTER = "SelectedCharacter";

    static readonly string[] music = ["StageBgm01", "StageBgm02", "StageBgm03", "StageBgm04"];

    /// <summary>The stage's id in the table; empty for a stage that isn't in the table.</summary>
    public string StageId = "";

    /// <summary>The name of the stage's file, without folder and extension.</summary>
    public string StageFileName = "";
    public string Group = "";

    /// <summary>The number of the stage within its group.</summary>
    public int StageNumber;
    public StageSpecialty Specialty;
    public StageKind Kind = StageKind.Etc;
    public bool LoadFromHdd;
    public bool UseBooster1, UseBooster2, UseBooster3;

    /// <summary>Whether the booster is used without taking it from the player's stock.</summary>
    public bool InfiniteBooster1, InfiniteBooster2, InfiniteBooster3;

    /// <summary>The numbers of bombs that are on the board from the start.</summary>
    public int Rocket, Butterfly, Bomb, Cube;
    public PartnerCharacter Partner;

    public static StagePlayInfo CreateWithId(string stageId)
    {
        if (string.IsNullOrEmpty(stageId)) throw new ArgumentException("stageId가 지정되지 않았습니다.");
        return CreateWithRow(GameDB.StageTable.Find(stageId) ?? throw new ArgumentException("지정된 stageId에 해당하는 스테이지가 존재하지 않습니다."));
    }

    /// <summary>Creates the info for the main stage with this file, or only for the file when no main stage uses it.</summary>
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

    /// <summary>Creates the info for the stage with this number in a group; null when there is none.</summary>
    public static StagePlayInfo? CreateFrom(string group, int stageNumber) =>
        GameDB.StageTable.Rows.Find(row => row.Group == group && row.StageNumber == stageNumber) is { } row ? CreateWithRow(row) : null;

    /// <summary>Copies the info for another game of the same stage. The partner is chosen again.</summary>
    /// <param name="withExtra">Also copies the boosters and bombs.</param>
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

    /// <summary>Returns the number of the stage; for stages of the studio, a text such as "2-4" for the fourth stage of phase 2.</summary>
    public string GetStageTitle() =>
        IsNonstopStage() ? NonstopEventDataManager.GetLevelText(phase: Kind - StageKind.NonstopA, level: StageNumber - 1)
        : StageNumber < 1 ? StageId
        : $"{StageNumber}";

    /// <summary>Returns the word before the title, "Stage" or "Runway", in the player's language.</summary>
    public string GetStageLabel() => Kind == StageKind.Repeat ? I18N.GetText("label_runwayStage") : I18N.GetText("label_stage");

    /// <summary>Returns the partner that the stage requires; None when the player may choose.</summary>
    public PartnerCharacter GetFixPartnerCharacter() =>
        HasSpecialty(StageSpecialty.FixSelectZiriz) ? PartnerCharacter.Ziriz
        : HasSpecialty(StageSpecialty.FixSelectVudivu) ? PartnerCharacter.Vudivu
        : PartnerCharacter.None;

    public void UpdatePartnerCharacter()
    {
        Partner = GetFixPartnerCharacter();
        if (Partner == PartnerCharacter.None) Partner = (PartnerCharacter)StashStorage.GetInt(SELECTED_CHARACTER, 0);
    }

    /// <summary>Returns the name of the music. The further the player is, the more pieces alternate.</summary>
    public string GetStageBGMName() => StageNumber switch
    {
        <= 9 or >= 10_000_000 => music[0],
        10 => music[1],
        <= 25 => music[EngineRandom.Range(0, 2)],
        <= 40 => music[EngineRandom.Range(0, 3)],
        _ => music[EngineRandom.Range(0, 4)]
    };
}
