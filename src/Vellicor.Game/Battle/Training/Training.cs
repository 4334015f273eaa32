using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game;

/// <summary>The window in which the player chooses how strong the training dummies are, and where they stand. It begins with the last choice.</summary>
public sealed class Training : Component, iShow
{
    const int RowCount = 3, ColumnCount = 3;

    /// <summary>The size of the button of a position, and the distance from one to the next, in canvas units.</summary>
    const float ButtonSize = 96f, ButtonPitch = 104f;

    /// <summary>
    /// The names of the settings that store the player's last choice. The key of the main server is put before them, so each server has its own.
    /// </summary>
    const string StageKey = "TrainingLevel", PositionKey = "TrainingPositionData";

    readonly PositionButton[] positionButtons = new PositionButton[TrainingPositionInfo.PositionCount];
    InputField stageInput = null!;    // assigned by Build
    KitButton startButton = null!;

    /// <summary>
    /// The button of a position in the enemies' formation. It shows a training dummy, which is an enemy that never dies, or a plus sign if the position is
    /// empty.
    /// </summary>
    sealed class PositionButton(ItemCell cell)
    {
        public bool HasDummy
        {
            get;
            set
            {
                field = value;
                cell.Show(value ? new CellContent(Util.GetAtlas(eAtlasType.UIIcon), "dummy") : new CellContent(Kit.Icons, "plus"));
            }
        }
    }

    [Window(Kind.Training)]
    public static SceneObject Build() => Kit.Window<Training>("훈련", (window, body) =>
    {
        body.TranslatedLabel("스테이지");
        window.stageInput = body.Input("", maxLetters: 7);
        window.stageInput.ChangedByPlayer = window.KeepDigits;
        body.AddSpace(8f);

        SceneObject formation = Kit.Container(body.Object, "field", body.ReserveBox(RowCount * ButtonPitch));
        float left = (body.Width - ColumnCount * ButtonPitch) / 2f;
        for (int i = 0; i < TrainingPositionInfo.PositionCount; i++)
        {
            int positionIndex = i;
            // As on the battlefield, the first three positions are the front column, which is next to the heroes.
            int column = i / RowCount;
            int row = i % RowCount;
            float x = left + column * ButtonPitch;
            float y = row * ButtonPitch;
            ItemCell cell = Kit.Cell(formation, x, y, ButtonSize, () => window.OnClick_Position(positionIndex));
            window.positionButtons[i] = new PositionButton(cell);
        }
        window.startButton = body.MainButton("훈련 시작", window.OnClick_Start);
    });

    /// <summary>
    /// The highest stage of the forest that the player has ever cleared. Before the first training, the window suggests that the enemies are as strong as the
    /// monsters of this stage.
    /// </summary>
    static int HighestClearedStage => DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest);

    public void Show()
    {
        string settingsPrefix = Util.GetServerKey();
        Object.SetTitle($"{Locale.Text("훈련")} ({Util.GetLadderTitle(eStageMode.Forest)})");
        stageInput.Text = World.Settings.GetInt(settingsPrefix + StageKey, HighestClearedStage).ToString();
        TrainingPositionInfo lastChoice = TrainingPositionInfo.Read(settingsPrefix + PositionKey);
        for (int i = 0; i < positionButtons.Length; i++)
            positionButtons[i].HasDummy = lastChoice.position[i];
        UpdateStartButton();
    }

    public int GetDummyCount() => positionButtons.Count(button => button.HasDummy);

    public void UpdateStartButton() => startButton.IsEnabled = GetDummyCount() > 0;

    public void OnClick_Start()
    {
        SoundManager.PlayButtonClick();
        if (!int.TryParse(stageInput.Text, out int stage))
            stage = HighestClearedStage;
        stage = Math.Max(stage, 1);
        var positions = new TrainingPositionInfo { position = [.. positionButtons.Select(button => button.HasDummy)] };
        string settingsPrefix = Util.GetServerKey();
        World.Settings.SetInt(settingsPrefix + StageKey, stage);
        StoredRecord.Write(settingsPrefix + PositionKey, positions);
        this.CloseContainingWindow(eWindowResult.Confirm);
        GameManager.Instance.StartTraining(new TrainingInfo { stageLevel = stage }, positions);
    }

    /// <summary>Removes everything but digits from what the player has typed.</summary>
    void KeepDigits(string typedText)
    {
        if (!typedText.All(char.IsAsciiDigit))
            stageInput.Text = string.Concat(typedText.Where(char.IsAsciiDigit));
    }

    void OnClick_Position(int positionIndex)
    {
        SoundManager.PlayButtonClick();
        positionButtons[positionIndex].HasDummy = !positionButtons[positionIndex].HasDummy;
        UpdateStartButton();
    }
}
