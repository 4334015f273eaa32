using System.Numerics;

namespace Vellicor.Game;

/// <summary>A miner at his wall. The wall is empty until he is hired.</summary>
public sealed class WorldMapMiner : Component
{
    const float Size = 1.1f, EffectHeight = 130f;

    /// <summary>How fast the three dig, so that they don't in step.</summary>
    static readonly float[] paces = [1.1f, 0.9f, 1.25f];

    internal static WorldMapMiner Build(SceneObject mine, Vector2 place) =>
        new SceneObject("miner", mine) { LocalPosition = new Vector3(place, 0f) }.AddComponent<WorldMapMiner>();

    public void Init(WorldMapMinerInfo miner)
    {
        if (!miner.purchased)
            return;
        eMinerType type = miner.GetMinerType();
        MapFigure.Build(Object, default, $"Villager/{miner.GetUnitAniName()}/attack", Size, looksLeft: type != eMinerType.ProbationaryMiner, clicked: null).AnimationSpeed = paces[(int)type];
        miner.SetMiner(this);
    }

    /// <summary>For whoever looks.</summary>
    public void ShowMiningGold(long amount)
    {
        if (Object.IsActive)
            AssetUpdateEffectManager.Instance.Show(new Vector2(0f, -EffectHeight), eAssetType.Gold, amount, delayToShow: 0f, Object);
    }
}
