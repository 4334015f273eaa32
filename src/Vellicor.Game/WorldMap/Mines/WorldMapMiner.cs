using System.Numerics;

namespace Vellicor.Game;

/// <summary>The workplace of a miner in the forest's mine. It is empty until the miner is hired.</summary>
public sealed class WorldMapMiner : Component
{
    const float Size = 1.1f;

    /// <summary>The height above the miner's feet at which found gold appears.</summary>
    const float GoldHeight = 130f;

    /// <summary>The animation speeds of the three miners. They differ, so that the miners don't move in step.</summary>
    static readonly float[] animationSpeeds = [1.1f, 0.9f, 1.25f];

    internal static WorldMapMiner Build(SceneObject mine, Vector2 position) =>
        new SceneObject("miner", mine) { LocalPosition = new Vector3(position, 0f) }.AddComponent<WorldMapMiner>();

    /// <summary>Builds the miner's figure if he is hired.</summary>
    public void Init(WorldMapMinerInfo miner)
    {
        if (!miner.purchased)
            return;
        eMinerType type = miner.Type;
        bool isLeftmostMiner = type == eMinerType.ProbationaryMiner;
        MapFigure figure = MapFigure.Build(Object, default, $"Villager/{miner.GetAnimationName()}/attack", Size, looksLeft: !isLeftmostMiner, onClicked: null);
        figure.AnimationSpeed = animationSpeeds[(int)type];
        miner.SetWorkplace(workplace: this);
    }

    /// <summary>Lets gold that the miner has found rise above him. Nothing happens while the mine is hidden.</summary>
    public void ShowMiningGold(long amount)
    {
        if (Object.IsActive)
            AssetUpdateEffectManager.Instance.Show(new Vector2(0f, -GoldHeight), eAssetType.Gold, amount, delayToShow: 0f, Object);
    }
}
