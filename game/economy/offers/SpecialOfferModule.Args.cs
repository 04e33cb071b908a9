namespace Varnok;

public partial class SpecialOfferModule
{
    /// <summary>What an offer's row tells the client.</summary>
    public class SpecialOfferArgs(KeyValueLine line)
    {
        /// <summary>0 for a special offer; any other for a limited one, of which the smallest goes first.</summary>
        public readonly int Priority = line.GetInt("priority", 0);

        /// <summary>Chooses its dialog and its button in the town.</summary>
        public readonly string Type = line["type"] ?? "";

        /// <summary>Below "UI/": the dialog of a limited offer, if it is not that of its type.</summary>
        public readonly string TemplateName = line["templateName"] ?? "";

        /// <summary>A special offer may be drawn up to stage 60, or from then on.</summary>
        public readonly bool To60 = line.GetBool("to60", defaultValue: false), After60 = line.GetBool("after60", defaultValue: false);

        /// <summary>The hours that a special offer lasts.</summary>
        public readonly int RemainTime = line.GetInt("remainTime", 0);

        /// <summary>Hours after its start at which the player is reminded.</summary>
        public readonly List<int> LocalPushTimes = Numbers(line["localPush"] ?? "");
        public readonly bool ShowOnce = line.GetBool("showOnce", defaultValue: false);

        /// <summary>The id of its name.</summary>
        public readonly string PackageName = line["packageName"] ?? "";

        /// <summary>What its free product gives.</summary>
        public readonly string EventRewardId = line["eventRewardId"] ?? "";
        public readonly int EventRewardKind = line.GetInt("eventRewardKind", 0);

        /// <summary>A product of a limited offer counts as bought only if it was bought during this offer.</summary>
        public readonly bool SamePidEnable = line.GetBool("samePidEnable", defaultValue: false);

        /// <summary>The groups of costumes of which a purchase brings one, and the number of each group's picture.</summary>
        public readonly List<List<CostumeItem>>? RandomCostumes = line["randomCostumes"]?.Split('|').Select(Costumes).ToList();
        public readonly List<int>? RandomCostumeIndexes = line["randomCostumeIndexes"] is { } indexes ? Numbers(indexes) : null;

        /// <summary>How many purchases are said to be left.</summary>
        public readonly int RemainCount = line.GetInt("remainCount", 0);

        static List<int> Numbers(string list) => [.. list.Split('|').Select(number => StringConv.ToInt(number, 0))];

        static List<CostumeItem> Costumes(string group) => ReadCostumes(group.Split(':'), "An offer");
    }
}
