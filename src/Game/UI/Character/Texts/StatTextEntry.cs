namespace Vantrel.Game.UI;

/// <summary>Holds each stat's format key, for amounts and for rates.</summary>
public abstract class StatTextEntry<T> : UISelectionEntry<T>
{
    // {0}: the number.
    public UILocaleKeySetting formatKeyHpStats = UIFormatKeys.UI_FORMAT_HP;
    public UILocaleKeySetting formatKeyMpStats = UIFormatKeys.UI_FORMAT_MP;
    public UILocaleKeySetting formatKeyAccuracyStats = UIFormatKeys.UI_FORMAT_ACCURACY;
    public UILocaleKeySetting formatKeyEvasionStats = UIFormatKeys.UI_FORMAT_EVASION;
    public UILocaleKeySetting formatKeyCriRateStats = UIFormatKeys.UI_FORMAT_CRITICAL_RATE;
    public UILocaleKeySetting formatKeyCriDmgRateStats = UIFormatKeys.UI_FORMAT_CRITICAL_DAMAGE_RATE;
    public UILocaleKeySetting formatKeyBlockRateStats = UIFormatKeys.UI_FORMAT_BLOCK_RATE;
    public UILocaleKeySetting formatKeyBlockDmgRateStats = UIFormatKeys.UI_FORMAT_BLOCK_DAMAGE_RATE;
    public UILocaleKeySetting formatKeyMoveSpeedStats = UIFormatKeys.UI_FORMAT_MOVE_SPEED;
    public UILocaleKeySetting formatKeyAtkSpeedStats = UIFormatKeys.UI_FORMAT_ATTACK_SPEED;
    public UILocaleKeySetting formatKeyWeightLimitStats = UIFormatKeys.UI_FORMAT_WEIGHT;
    public UILocaleKeySetting formatKeySlotLimitStats = UIFormatKeys.UI_FORMAT_SLOT;
    public UILocaleKeySetting formatKeyStaminaStats = UIFormatKeys.UI_FORMAT_STAMINA;
    public UILocaleKeySetting formatKeyFoodStats = UIFormatKeys.UI_FORMAT_FOOD;
    public UILocaleKeySetting formatKeyWaterStats = UIFormatKeys.UI_FORMAT_WATER;

    // The same for rates.
    public UILocaleKeySetting formatKeyHpRateStats = UIFormatKeys.UI_FORMAT_HP_RATE;
    public UILocaleKeySetting formatKeyMpRateStats = UIFormatKeys.UI_FORMAT_MP_RATE;
    public UILocaleKeySetting formatKeyAccuracyRateStats = UIFormatKeys.UI_FORMAT_ACCURACY_RATE;
    public UILocaleKeySetting formatKeyEvasionRateStats = UIFormatKeys.UI_FORMAT_EVASION_RATE;
    public UILocaleKeySetting formatKeyCriRateRateStats = UIFormatKeys.UI_FORMAT_CRITICAL_RATE_RATE;
    public UILocaleKeySetting formatKeyCriDmgRateRateStats = UIFormatKeys.UI_FORMAT_CRITICAL_DAMAGE_RATE_RATE;
    public UILocaleKeySetting formatKeyBlockRateRateStats = UIFormatKeys.UI_FORMAT_BLOCK_RATE_RATE;
    public UILocaleKeySetting formatKeyBlockDmgRateRateStats = UIFormatKeys.UI_FORMAT_BLOCK_DAMAGE_RATE_RATE;
    public UILocaleKeySetting formatKeyMoveSpeedRateStats = UIFormatKeys.UI_FORMAT_MOVE_SPEED_RATE;
    public UILocaleKeySetting formatKeyAtkSpeedRateStats = UIFormatKeys.UI_FORMAT_ATTACK_SPEED_RATE;
    public UILocaleKeySetting formatKeyWeightLimitRateStats = UIFormatKeys.UI_FORMAT_WEIGHT_RATE;
    public UILocaleKeySetting formatKeySlotLimitRateStats = UIFormatKeys.UI_FORMAT_SLOT_RATE;
    public UILocaleKeySetting formatKeyStaminaRateStats = UIFormatKeys.UI_FORMAT_STAMINA_RATE;
    public UILocaleKeySetting formatKeyFoodRateStats = UIFormatKeys.UI_FORMAT_FOOD_RATE;
    public UILocaleKeySetting formatKeyWaterRateStats = UIFormatKeys.UI_FORMAT_WATER_RATE;

    /// <summary>In the order of the lines.</summary>
    protected string[] GetKeys(bool isRate) => isRate ? GetRateKeys() : GetKeys();

    private string[] GetKeys() =>
    [
        formatKeyHpStats, formatKeyMpStats, formatKeyAccuracyStats, formatKeyEvasionStats, formatKeyCriRateStats,
        formatKeyCriDmgRateStats, formatKeyBlockRateStats, formatKeyBlockDmgRateStats, formatKeyWeightLimitStats,
        formatKeySlotLimitStats, formatKeyMoveSpeedStats, formatKeyAtkSpeedStats, formatKeyStaminaStats,
        formatKeyFoodStats, formatKeyWaterStats,
    ];

    private string[] GetRateKeys() =>
    [
        formatKeyHpRateStats, formatKeyMpRateStats, formatKeyAccuracyRateStats, formatKeyEvasionRateStats,
        formatKeyCriRateRateStats, formatKeyCriDmgRateRateStats, formatKeyBlockRateRateStats,
        formatKeyBlockDmgRateRateStats, formatKeyWeightLimitRateStats, formatKeySlotLimitRateStats,
        formatKeyMoveSpeedRateStats, formatKeyAtkSpeedRateStats, formatKeyStaminaRateStats, formatKeyFoodRateStats,
        formatKeyWaterRateStats,
    ];
}
