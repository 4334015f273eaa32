/*
 * Builds and refreshes a miner's row, whose single button hires him for jewels or, once he is
 * purchased, raises his level for gold. Build only creates the widgets, so UpdateInfo must run
 * before the row has its texts and real price. UpdateInfo redraws the whole row, while
 * UpdateProgress redraws just the bar and the price.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>A miner's row: what he finds, and what his next level costs, or he himself.</summary>
public sealed class MinerItem : Component, iMessageBox
{
    const int SecondsOfMinute = 60;
    const long ShortFrom = 100_000;

    Label title = null!, line = null!;    // bound by Build
    ProgressBar progress = null!;
    PriceButton button = null!;
    WorldMapMinerInfo miner = null!;

    internal static MinerItem Build(SceneObject mine, Vector2 place, float width, WorldMapMinerInfo miner)
    {
        ListRow row = Kit.Row(mine, width);
        row.Object.LocalPosition = new Vector3(place, 0f);
        MinerItem item = row.Object.AddComponent<MinerItem>();
        item.miner = miner;
        row.AddCell().Show(new CellContent(Util.GetAtlas(eAtlasType.UIIcon), miner.GetSprite()));
        item.title = row.AddTitle();
        item.line = row.AddLine();
        item.progress = row.AddProgressBar();
        item.button = row.AddPriceButton("레벨업", eAssetType.Gold, 0, item.OnClick_Button);
        item.button.AbbreviateFrom = ShortFrom;
        return item;
    }

    public void UpdateInfo()
    {
        title.Text = $"{miner.GetMinerName()} {Phrase.ShortLevel(miner.level)}";
        line.Text = $"{Locale.Text("{0}분당", miner.GetProductSpeed() / SecondsOfMinute)} / {Locale.Text("{0} 골드 생산", miner.GetProductAmount().ToNumberFormat())}";
        button.Button.Caption!.Text = Locale.Text(miner.purchased ? "레벨업" : "고용");
        UpdateProgress();
    }

    /// <summary>
    /// Price is worked out from the miner at each read, so a level-up or hiring changes the amount
    /// and currency shown here without a stored copy.
    /// </summary>
    public void UpdateProgress()
    {
        progress.Value = miner.GetProgress();
        button.ShowPrice(Price.Asset, Price.Amount);
    }

    /// <summary>Back from where gold and jewels come from.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => UpdateProgress();

    (eAssetType Asset, long Amount) Price =>
        miner.purchased ? (eAssetType.Gold, miner.GetLevelUpNeedAmount()) : (eAssetType.Jewel, miner.GetPurchaseAmount());

    void OnClick_Button()
    {
        SoundManager.PlayButtonClick();
        if (miner.purchased)
        {
            // The price is taken before the level rises, since Price read afterwards would follow
            // the miner's new state. If payment fails, the level stays as it is.
            if (!Payment.TryTakePrice(this, Price.Asset, Price.Amount))
                return;
            miner.DoLevelUp();
        }
        else if (Payment.TryBuy(this, Price.Asset, Price.Amount, miner.DoPurchase))
            WorldMapMine.Instance.AddMiner(miner);
        // Also runs after a failed hiring. After a successful one, it turns the caption from "고용"
        // to "레벨업" and the price from jewels to gold.
        UpdateInfo();
    }
}
