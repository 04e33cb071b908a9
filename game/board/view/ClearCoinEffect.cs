namespace Varnok;

/// <summary>Lets a handful of coins burst apart like debris.</summary>
public static class ClearCoinEffect
{
    const string COIN_EFFECT_TEMPLATE = "ClearCoinEffect";

    /// <param name="count">The number of coins: at least one, and at most as many as the template has.</param>
    /// <returns>Null when the game runs without a picture, as for the automatic tester.</returns>
    public static Fragment? Launch(int count, Vector3 pos)
    {
        if (Fragment.Launch(COIN_EFFECT_TEMPLATE, pos) is not { Template: { } coins } fragment) return null;
        List<int> slots = [.. Enumerable.Range(0, coins.ChildCount).OrderBy(_ => EngineRandom.ForLooks.Value)];
        for (var i = 0; i < slots.Count; i++) coins.GetChild(slots[i]).Node.SetActive(i < Math.Max(1, count));
        return fragment;
    }
}
