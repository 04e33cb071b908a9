namespace Varnok;

public partial class SpecialOfferModule
{
    /// <summary>The settings of an offer, which the server sends with its row.</summary>
    public class SpecialOfferArgs(KeyValueLine line)
    {
        /// <summary>0 for a special offer. Limited offers have other numbers, and among them the smallest comes first.</summary>
        public readonly int Priority = line.GetInt("priority", 0);

        /// <summary>The kind of offer, which decides what its dialog and its button in the town look like.</summary>
        public readonly string Type = line["type"] ?? "";

        /// <summary>The template of a limited offer's dialog, below "UI/"; empty for the one that belongs to its type.</summary>
        public readonly string TemplateName = line["templateName"] ?? "";

        /// <summary>Whether a special offer can be drawn for players up to stage 60, and for those beyond it.</summary>
        public readonly bool To60 = line.GetBool("to60", defaultValue: false), After60 = line.GetBool("after60", defaultValue: false);

        /// <summary>The hours that a special offer lasts.</summary>
        public readonly int RemainTime = line.GetInt("remainTime", 0);

        /// <summary>The hours after its start at which the player is reminded of it.</summary>
        public readonly List<int> LocalPushTimes = Numbers(line["localPush"] ?? "");
        public readonly bool ShowOnce = line.GetBool("showOnce", defaultValue: false);

        /// <summary>The id of the text with its name.</summary>
        public readonly string PackageName = line["packageName"] ?? "";

        /// <summary>The event reward that its free product gives.</summary>
        public readonly string EventRewardId = line["eventRewardId"] ?? "";
        public readonly int EventRewardKind = line.GetInt("eventRewardKind", 0);

        /// <summary>Whether players can buy a product again that they bought before this offer began.</summary>
        public readonly bool SamePidEnable = line.GetBool("samePidEnable", defaultValue: false);

        /// <summary>The groups of costumes of which a purchase brings one.</summary>
        public readonly List<List<CostumeItem>>? RandomCostumes = line["randomCostumes"]?.Split('|').Select(Costumes).ToList();
        /// <summary>The number of the picture that stands for each of <see cref="RandomCostumes"/>.</summary>
        public readonly List<int>? RandomCostumeIndexes = line["randomCostumeIndexes"] is { } indexes ? Numbers(indexes) : null;

        /// <summary>The number of purchases that the dialog says are left.</summary>
        public readonly int RemainCount = line.GetInt("remainCount", 0);

        static List<int> Numbers(string list) => [.. list.Split('|').Select(number => StringConv.ToInt(number, 0))];

        static List<CostumeItem> Costumes(string group) => ReadCostumes(group.Split(':'), "An offer");
    }
}
