// Stand-ins until the bars of assets and the guild have landed: their own classes and methods take precedence.
namespace Vellicor.Game.Soon;

public sealed class AssetUI : SingletonMono_Destroyable<AssetUI>
{
    public void UpdateAsset(eAssetType assetType, long prevAmount, long updateAmount) { }
}

public sealed class TopAssetUI : SingletonMono_Destroyable<TopAssetUI>
{
    public void UpdateAsset(eAssetType assetType) { }
}

public static class PlayerSoon
{
    extension(UserGuildInfo guild)
    {
        public bool CanRewardGuildLevel(int level) => false;
    }
}

public sealed class LoadingManager : SingletonMono<LoadingManager>
{
    public void SetShowIndicator(bool show) { }
}
