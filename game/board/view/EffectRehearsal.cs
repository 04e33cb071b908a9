namespace Varnok;

/// <summary>
/// Plays the effects of the first moves once, too small to be seen. This loads their pictures and fills their pools, so that the game
/// doesn't falter when a match first needs them.
/// </summary>
static class EffectRehearsal
{
    const float LENGTH = 0.1f, INVISIBLY_SMALL = 0.0001f;

    /// <summary>The effects to load, and how many of each a lively chain of matches shows at the same time.</summary>
    static readonly (string Name, int Count)[] effects =
    [
        ("Fx_puzzle_hit_01", 16), ("Fx_puzzle_land_01", 16), ("Fx_puzzle_switch_01", 2), ("Fx_item_creat_01", 2), ("Fx_get_block", 4),
        ("Fx_powerup_item_idle_01", 2), ("Fx_missile_wick_01", 4), ("Fx_missile_left_01", 2), ("Fx_bomb_wick_01", 1), ("Fx_bomb_02", 1),
        ("Fx_puzzle_chips_01", 16), ("Fx_missile_charge_01", 1), ("Fx_bomb_ignite_01", 1), ("Fx_airplane_active", 1), ("Fx_airplane_hit_01", 1),
        ("Fx_cube_mark", 8), ("Fx_cube_laser_01", 4), ("Fx_cube_change_01", 8), ("Fx_result_coin", 20), ("Fx_coin_get_02", 20),
    ];

    public static void Play()
    {
        foreach (var (name, count) in effects)
            for (var i = 0; i < count; i++)
                FXPlayer.PlayOneShot("FX/Template/" + name, Vector3.Zero, LENGTH, 0, INVISIBLY_SMALL, "2DRoot");
    }
}
