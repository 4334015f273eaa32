/*
 * Shows up to five facts about a player below each other. Build creates the lines once, and Show
 * reuses them: it spreads the given facts evenly over the height and hides the lines left over.
 * Each Line sets its name, icon and value from left to right and opens a message box with the
 * explanation when touched.
 */
namespace Vellicor.Game;

/// <summary>One line about a player. The name and the explanation are source texts, the value is not.</summary>
public readonly record struct Fact(string Name, string Value, string Explanation = "");

/// <summary>A few lines that share a well. Those with an explanation show it when touched.</summary>
public sealed class UserFacts : Component
{
    /// <summary>
    /// Show runs over the lines and not over the facts, so a sixth fact would not appear.
    /// </summary>
    public const int Most = 5;
    const float Padding = 6f, IconSize = 22f;

    readonly Line[] lines = new Line[Most];
    float height;

    public void Show(Fact[] facts)
    {
        // Max avoids a division by zero when there are no facts. A height of 168 with 4 facts
        // gives (168 - 12) / 4 = 39.
        float pitch = (height - 2f * Padding) / Math.Max(1, facts.Length);
        for (int i = 0; i < lines.Length; i++)
        {
            lines[i].Object.SetActive(i < facts.Length);
            if (i >= facts.Length)
                continue;
            // Centres the line in its share: with a pitch of 39, the second one lies at 6 + 39 +
            // 3.5 = 48.5.
            lines[i].Object.Y = Padding + i * pitch + (pitch - Line.Height) / 2f;
            lines[i].Show(facts[i]);
        }
    }

    public static UserFacts Build(SceneObject parent, Rect box)
    {
        Panel panel = Kit.Panel(parent, "facts", box);
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, box.Height), "well");
        UserFacts facts = panel.Object.AddComponent<UserFacts>();
        facts.height = box.Height;
        for (int i = 0; i < Most; i++)
            facts.lines[i] = Line.Build(panel.Object, box.Width);
        return facts;
    }

    sealed class Line : Component, iMessageBox
    {
        public const float Height = 32f;
        const float Left = 16f, Gap = 6f, NameShare = 0.8f;

        Label name = null!, value = null!;    // bound by Build
        Sprite icon = null!;
        Button button = null!;
        string explanation = "";
        float width;

        /// <summary>The value gets the room that the name leaves.</summary>
        public void Show(Fact fact)
        {
            (name.Text, value.Text, explanation) = (Locale.Text(fact.Name), fact.Value, fact.Explanation);
            button.IsTouchable = explanation.Length > 0;
            icon.Object.SetActive(explanation.Length > 0);
            // Needs the new name to be set already, since its measured width decides where the
            // icon goes.
            icon.Object.X = Left + name.TextSize.X + Gap;
            // The icon's room is kept even while it is hidden.
            value.Object.X = icon.Object.X + IconSize + Gap;
            // Ends the value 16 before the right edge, the same margin as on the left.
            value.Width = width - Left - value.Object.X;
        }

        public static Line Build(SceneObject parent, float width)
        {
            Panel panel = Kit.Panel(parent, "fact", new Rect(0f, 0f, width, Height));
            Line line = panel.Object.AddComponent<Line>();
            line.width = width;
            line.name = Kit.Label(panel.Object, new Rect(Left, 0f, width * NameShare, Height), "", Theme.ValueName with { Size = 18f });
            line.value = Kit.Label(panel.Object, new Rect(0f, 0f, 0f, Height), "", Theme.Value with { Size = 18f }, TextAlign.Right);
            line.icon = Kit.Icon(panel.Object, new Rect(0f, (Height - IconSize) / 2f, IconSize, IconSize), "info");
            line.button = panel.Object.AddComponent<Button>();
            line.button.Clicked = line.OnClick_Info;
            return line;
        }

        void OnClick_Info()
        {
            SoundManager.PlayButtonClick();
            // The explanation is stored as source text and translated only here.
            MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, Locale.Text(explanation));
        }
    }
}
