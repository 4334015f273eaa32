namespace Vellicor.Game;

/// <summary>One line of a player's profile.</summary>
/// <param name="Name">The name of the value in Korean, which is translated when it is shown.</param>
/// <param name="Value">The value in the player's language.</param>
/// <param name="Explanation">What the value means, also in Korean. Without an explanation, the line can't be clicked.</param>
public readonly record struct Fact(string Name, string Value, string Explanation = "");

/// <summary>A panel with some lines about a player. If a line has an explanation, a click on the line shows it.</summary>
public sealed class ProfileFacts : Component
{
    const int MaxLines = 5;
    const float Padding = 6f;
    const float IconSize = 22f;

    readonly Line[] lines = new Line[MaxLines];
    float height;

    public void Show(Fact[] facts)
    {
        // The lines are spread evenly over the panel's height.
        float pitch = (height - 2f * Padding) / Math.Max(1, facts.Length);
        for (int i = 0; i < lines.Length; i++)
        {
            Line line = lines[i];
            line.Object.SetActive(i < facts.Length);
            if (i >= facts.Length)
                continue;
            line.Object.Y = Padding + i * pitch + (pitch - Line.Height) / 2f;
            line.Show(facts[i]);
        }
    }

    public static ProfileFacts Build(SceneObject parent, Rect box)
    {
        Panel panel = Kit.Panel(parent, "facts", box);
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, box.Height), "well");
        ProfileFacts facts = panel.Object.AddComponent<ProfileFacts>();
        facts.height = box.Height;
        for (int i = 0; i < MaxLines; i++)
            facts.lines[i] = Line.Build(panel.Object, box.Width);
        return facts;
    }

    sealed class Line : Component, iWindowListener
    {
        public const float Height = 32f;
        const float Left = 16f;
        const float Gap = 6f;

        /// <summary>The part of the line's width that the name can take at most.</summary>
        const float MaxNameRatio = 0.8f;

        Label nameLabel = null!;    // assigned by Build
        Label valueLabel = null!;
        Sprite icon = null!;
        Button button = null!;
        string explanation = "";
        float width;

        public void Show(Fact fact)
        {
            nameLabel.Text = Locale.Text(fact.Name);
            valueLabel.Text = fact.Value;
            explanation = fact.Explanation;
            button.IsTouchable = explanation.Length > 0;
            icon.Object.SetActive(explanation.Length > 0);
            // The icon follows the name, and the value gets the rest of the line.
            icon.Object.X = Left + nameLabel.TextSize.X + Gap;
            valueLabel.Object.X = icon.Object.X + IconSize + Gap;
            valueLabel.Width = width - Left - valueLabel.Object.X;
        }

        public static Line Build(SceneObject parent, float width)
        {
            Panel panel = Kit.Panel(parent, "fact", new Rect(0f, 0f, width, Height));
            Line line = panel.Object.AddComponent<Line>();
            line.width = width;
            line.nameLabel = Kit.Label(panel.Object, new Rect(Left, 0f, width * MaxNameRatio, Height), "", Theme.ValueName with { Size = 18f });
            line.valueLabel = Kit.Label(panel.Object, new Rect(0f, 0f, 0f, Height), "", Theme.Value with { Size = 18f }, TextAlign.Right);
            line.icon = Kit.Icon(panel.Object, new Rect(0f, (Height - IconSize) / 2f, IconSize, IconSize), "info");
            line.button = panel.Object.AddComponent<Button>();
            line.button.Clicked = line.OnClick_Info;
            return line;
        }

        void OnClick_Info()
        {
            SoundManager.PlayButtonClick();
            WindowManager.Instance.Show(this, eWindowType.SimpleOK, Locale.Text(explanation));
        }
    }
}
