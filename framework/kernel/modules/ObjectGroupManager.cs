/*
 * Tracks which object belongs to which group and decides whether it may join or leave. DefineGroup
 * comes first, then SetBottomOf and SetExclusiveTag link the groups, and AddMember and
 * RemoveMember check these links at each change. Mistakes in the setup throw, while a refused
 * member is logged and answered with false. GetTopmostGroupList turns the stacking into an order
 * in which groups can be emptied without being refused.
 */
using System.Text;

namespace Quorin;

/// <summary>
/// Manages groups of modules that are stacked on each other. While a group has members, nothing can join or leave the groups below it. Of
/// the groups that share an exclusive tag, only one can have members at a time.
/// </summary>
public sealed class ObjectGroupManager
{
    public const string DEFAULT_ID = "Default";

    /// <summary>
    /// Looks members up by reference, so two objects that are equal by value have separate entries.
    /// </summary>
    readonly Dictionary<object, Group> objectToGroup = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<string, Group> groups = [];
    readonly Dictionary<string, List<Group>> exclusiveGroups = [];

    /// <summary>
    /// Forgets the definitions along with the members, so groups must be defined again before use.
    /// </summary>
    public void Cleanup()
    {
        exclusiveGroups.Clear();
        groups.Clear();
        objectToGroup.Clear();
    }

    public void DefineGroup(string groupId)
    {
        if (!groups.TryAdd(groupId, new Group(groupId))) throw new InvalidOperationException("Group already defined: " + groupId);
    }

    public Group? FindGroup(string groupId) => groups.GetValueOrDefault(groupId);

    public Group GetGroup(string groupId) => FindGroup(groupId) ?? throw new InvalidOperationException("No such group: " + groupId);

    public bool IsGroupActivated(string groupId) => GetGroup(groupId).IsActivated;

    /// <summary>
    /// The checks come before the first change to the member list, so a refused object doesn't
    /// join. An unknown id is logged here, where GetGroup would throw.
    /// </summary>
    public bool AddMember(string groupId, object member)
    {
        var group = FindGroup(groupId);
        if (group == null) return Refuse("No such group: " + groupId);
        if (IsAnyTopGroupActivated(group)) return Refuse("Top group already activated: " + groupId);
        if (IsAnyExclusiveGroupActivated(group)) return Refuse("Exclusive group already activated: " + groupId);
        if (!objectToGroup.TryAdd(member, group)) return Refuse("Already added: " + groupId + " / " + member);
        group.Members.Add(member);
        return true;
    }

    /// <summary>Removes a member from its group. Returns false only if a group stacked on it still has members.</summary>
    public bool RemoveMember(object member)
    {
        // An object without a group counts as removed, so the registrar can call this for
        // ungrouped modules, too.
        if (!objectToGroup.TryGetValue(member, out var group)) return true;
        if (IsAnyTopGroupActivated(group)) return Refuse("Top group activated: " + group.Id);
        group.Members.Remove(member);
        objectToGroup.Remove(member);
        return true;
    }

    public bool IsAdded(object member) => objectToGroup.ContainsKey(member);

    public bool IsInGroup(object member, string groupId) => objectToGroup.TryGetValue(member, out var group) && group.Id == groupId;

    public void SetBottomOf(string bottomGroupId, string topGroupId)
    {
        // Keeps the stacking free of cycles, as the recursive searches and GetTopmostGroupList
        // would not end otherwise. After SetBottomOf("A", "B"), a call of SetBottomOf("B", "A")
        // finds A beneath B and throws.
        if (bottomGroupId == topGroupId || IsBottomOf(topGroupId, bottomGroupId))
            throw new InvalidOperationException(topGroupId + " is bottom of " + bottomGroupId);
        GetGroup(bottomGroupId).TopGroups.AddIfNotExist(GetGroup(topGroupId));
    }

    public bool IsBottomOf(string bottomGroupId, string topGroupId) => IsTopGroup(GetGroup(bottomGroupId), GetGroup(topGroupId));

    public bool IsTopOf(string topGroupId, string bottomGroupId) => IsBottomOf(bottomGroupId, topGroupId);

    /// <summary>Whether a group is stacked on another one, directly or with others between them.</summary>
    public bool IsTopGroup(Group bottomGroup, Group topGroup) =>
        bottomGroup.TopGroups.Exists(group => group == topGroup || IsTopGroup(group, topGroup));

    public bool IsAnyTopGroupActivated(Group group) => GetAnyActivatedTopGroup(group) != null;
    public bool IsAnyTopGroupActivated(string groupId) => IsAnyTopGroupActivated(GetGroup(groupId));

    /// <summary>
    /// Searches past empty groups: with B on A and C on B, a member in C alone blocks A, too.
    /// </summary>
    public Group? GetAnyActivatedTopGroup(Group group)
    {
        foreach (var top in group.TopGroups)
        {
            if (top.IsActivated) return top;
            if (GetAnyActivatedTopGroup(top) is { } higher) return higher;
        }
        return null;
    }

    /// <summary>
    /// Leaves out the group itself, so that it can take more members. The tag's list exists by
    /// then, because SetExclusiveTag adds the group to it when it sets the tag.
    /// </summary>
    public bool IsAnyExclusiveGroupActivated(Group group) =>
        group.ExclusiveTag != null && exclusiveGroups[group.ExclusiveTag].Exists(other => other != group && other.IsActivated);

    public void SetExclusiveTag(string groupId, string tag)
    {
        var group = GetGroup(groupId);
        // A group keeps its first tag; even setting the same one again throws.
        if (group.ExclusiveTag != null)
            throw new InvalidOperationException(groupId + " Group already exist ExclusiveTag: " + group.ExclusiveTag);
        group.ExclusiveTag = tag;
        exclusiveGroups.GetOrNew(tag).Add(group);
    }

    /// <summary>All groups, each after those that are stacked on it.</summary>
    public List<Group> GetTopmostGroupList()
    {
        var placed = new List<Group>(groups.Count);
        // Each pass places groups whose upper groups are all placed. If System is defined before
        // EditorService, which is stacked on it, the first pass skips System and places
        // EditorService, and the second places System. Without cycles, each pass places at least
        // one group, so the loop ends.
        while (placed.Count < groups.Count)
            foreach (var group in groups.Values)
                if (!placed.Contains(group) && group.TopGroups.TrueForAll(placed.Contains))
                    placed.Add(group);
        return placed;
    }

    /// <summary>The group and all that are stacked on it, topmost first.</summary>
    public List<Group> GetTopmostGroupList(string groupId)
    {
        var bottom = GetGroup(groupId);
        // Filters the full list and so keeps its order, which puts the group itself last.
        return GetTopmostGroupList().FindAll(group => group == bottom || IsTopGroup(bottom, group));
    }

    public string Dump(bool printMembers)
    {
        var text = new StringBuilder();
        foreach (var group in GetTopmostGroupList())
        {
            text.Append($"Group: {group.Id}/{group.Members.Count}\n");
            // BottomOf lists the groups directly above this one.
            text.Append($"  BottomOf: {string.Join(", ", group.TopGroups.Select(top => top.Id))}\n");
            if (!printMembers) continue;
            text.Append("  Members: \n");
            foreach (var member in group.Members) text.Append($"    {member.GetType().FullName}\n");
        }
        return text.ToString();
    }

    static bool Refuse(string reason)
    {
        EngineConsole.Error("ObjectGroupManager: " + reason);
        return false;
    }

    public sealed class Group(string id)
    {
        public string Id => id;
        public List<object> Members { get; } = [];

        /// <summary>The groups that are stacked directly on this one.</summary>
        public List<Group> TopGroups { get; } = [];
        public string? ExclusiveTag { get; internal set; }
        /// <summary>
        /// Derived from the member list, so the first member activates a group and the departure of
        /// the last one deactivates it.
        /// </summary>
        public bool IsActivated => Members.Count > 0;
        public bool IsDefault => id == DEFAULT_ID;
    }
}
