using System.Numerics;

namespace Vellicor.Game;

/// <summary>The row of one of the three miners in the forest's mine. Its button hires the miner, or raises the miner's level.</summary>
public sealed class MinerRow : Component, iWindowListener
{
    const int SecondsPerMinute = 60;

    const long MinAbbreviatedPrice = 100_000;

    Label titleLabel = null!, productLabel = null!;    // assigned by Build
    ProgressBar progressBar = null!;
    PriceButton button = null!;
    WorldMapMinerInfo miner = null!;

    /// <summary>What the button costs: gold for a level, or jewels to hire the miner.</summary>
    (eAssetType Asset, long Amount) Price =>
        miner.purchased ? (eAssetType.Gold, miner.GetLevelUpPrice()) : (eAssetType.Jewel, miner.GetHiringPrice());

    internal static MinerRow Build(SceneObject mine, Vector2 position, float width, WorldMapMinerInfo miner)
    {
        ListRow row = Kit.Row(mine, width);
        row.Object.LocalPosition = new Vector3(position, 0f);
        MinerRow minerRow = row.Object.AddComponent<MinerRow>();
        minerRow.miner = miner;
        row.AddCell().Show(new CellContent(Util.GetAtlas(eAtlasType.UIIcon), miner.GetSprite()));
        minerRow.titleLabel = row.AddTitle();
        minerRow.productLabel = row.AddLine();
        minerRow.progressBar = row.AddProgressBar();
        minerRow.button = row.AddPriceButton("레벨업", eAssetType.Gold, price: 0, minerRow.OnClick_HireOrRaise);
        minerRow.button.AbbreviateFrom = MinAbbreviatedPrice;
        return minerRow;
    }

    public void UpdateMiner()
    {
        titleLabel.Text = $"{miner.GetMinerName()} {Phrase.ShortLevel(miner.level)}";
        int minutesPerFind = miner.GetSecondsPerFind() / SecondsPerMinute;
        string period = Locale.Text("{0}분당", minutesPerFind);
        string gold = miner.GetGoldPerFind().ToNumberFormat();
        if (miner.purchased)
            gold += $" → {miner.GetGoldPerFind(addedLevels: 1).ToNumberFormat()}";
        string product = Locale.Text("{0} 골드 생산", gold);
        productLabel.Text = $"{period} / {product}";
        button.KitButton.Caption!.Text = Locale.Text(miner.purchased ? "레벨업" : "고용");
        UpdateProgress();
    }

    /// <summary>Updates the time until the next gold, and whether the player can pay the price.</summary>
    public void UpdateProgress()
    {
        progressBar.Value = miner.GetProgress();
        button.ShowPrice(Price.Asset, Price.Amount);
    }

    /// <summary>Updates the price after a window in which the player may have got gold or jewels.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => UpdateProgress();

    void OnClick_HireOrRaise()
    {
        SoundManager.PlayButtonClick();
        if (miner.purchased)
            RaiseLevel();
        else
            Hire();
    }

    void RaiseLevel()
    {
        if (!Payment.TryPay(this, Price.Asset, Price.Amount))
            return;
        miner.DoLevelUp();
        UpdateMiner();
    }

    void Hire()
    {
        if (Payment.TryBuy(this, Price.Asset, Price.Amount, giveGoods: miner.Hire))
            WorldMapMine.Instance.AddMiner(miner);
        UpdateMiner();
    }
}
