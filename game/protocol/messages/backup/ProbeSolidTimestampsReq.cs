/*
 * The counts form the request half and the flags and timestamps the reply half, each written in
 * the order of declaration, so both ends must share that order. After the merge, one object holds
 * the counts together with the server's answer to them.
 */
namespace Varnok.Protocol;

/// <summary>Tells how much the client's saves contain, and asks how old the server's copies are.</summary>
[ToServer]
public class ProbeSolidTimestampsReq : SuccessRequestBase
{
    public int StoryCurrentAreaNumber;
    public int StoryCurrentDayNumber;
    public int StoryCompletedDayQuestCount;
    public int StoryQuestGroupCount;
    public int StoryCharacterUnlockInfoCount;
    public int StoryPropChangeHistoryCount;
    public int CostumeWearCount;
    public int CostumeCollectCount;
    public int SeenCostumeCount;

    [Reply] public bool StorySolidObsoleted;
    [Reply] public DateTime StoryTimestamp;
    [Reply] public bool StoryCharacterSolidObsoleted;
    [Reply] public DateTime StoryCharacterTimestamp;
    [Reply] public bool StoryPropSolidObsoleted;
    [Reply] public DateTime StoryPropTimestamp;
    [Reply] public bool CostumeSolidObsoleted;
    [Reply] public DateTime CostumeTimestamp;
    /// <summary>
    /// The stash has only a timestamp, with no Obsoleted flag like the other four parts.
    /// </summary>
    [Reply] public DateTime StashTimestamp;
}
