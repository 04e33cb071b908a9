namespace Varnok;

/// <summary>Which stage is played, and with what: the parameters of one play.</summary>
public partial class StagePlayInfo
{
    public string StageId = "";

    /// <summary>The stage's file, without folder and extension.</summary>
    public string StageFileName = "";
    public string Group = "";
    public int StageNumber;
    public StageSpecialty Specialty;
    public StageKind Kind;
    public bool LoadFromHdd;
    public bool UseBooster1, UseBooster2, UseBooster3;

    /// <summary>Used, but not taken from what the player owns.</summary>
    public bool InfiniteBooster1, InfiniteBooster2, InfiniteBooster3;

    /// <summary>Bombs that lie on the board from the beginning.</summary>
    public int Rocket, Butterfly, Bomb, Cube;
    public PartnerCharacter Partner;

    public void UpdateKind() => Kind = Group switch
    {
        "Main" => StageKind.Main,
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
}
