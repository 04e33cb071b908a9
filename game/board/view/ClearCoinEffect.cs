namespace Varnok;

/// <summary>A handful of coins that burst apart like debris.</summary>
public static class ClearCoinEffect
{
    const string COIN_EFFECT_TEMPLATE = "ClearCoinEffect";

    /// <param name="count">At least one flies, and no more than the template has.</param>
    /// <returns>None when nobody looks.</returns>
    public static Fragment? Launch(int count, Vector3 pos)
    {
        if (Fragment.Launch(COIN_EFFECT_TEMPLATE, pos) is not { Template: { } coins } fragment) return null;
        List<int> slots = [.. Enumerable.Range(0, coins.ChildCount).OrderBy(_ => EngineRandom.ForLooks.Value)];
        for (var i = 0; i < slots.Count; i++) coins.GetChild(slots[i]).Node.SetActive(i < Math.Max(1, count));
        return fragment;
    }
}
