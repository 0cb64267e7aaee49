namespace Vantrel.Game.UI;

/// <summary>Figures that stand on one spot beside a list, of which only the selected one is seen.</summary>
internal static class PreviewFigures
{
    public static void ShowOnly(this Transform? stage, BaseCharacterModel? model)
    {
        // The model may be a part of its figure.
        var figure = model?.SceneObject;
        while (figure != null && figure.Parent != stage?.SceneObject)
            figure = figure.Parent;
        stage.SetChildrenActive(false);
        figure?.SetActive(true);
        // Where the stage turns, a face is seen before a back.
        if (figure != null)
            stage!.LocalRotation = Quaternion.Identity;
    }
}
