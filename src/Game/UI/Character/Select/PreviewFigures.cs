namespace Vantrel.Game.UI;

/// <summary>Character preview models that share one spot beside a list; only the selected one is shown.</summary>
internal static class PreviewFigures
{
    public static void ShowOnly(this Transform? stage, BaseCharacterModel? model)
    {
        // The model may be nested inside the stage's direct child.
        var figure = model?.SceneObject;
        while (figure != null && figure.Parent != stage?.SceneObject)
            figure = figure.Parent;
        stage.SetChildrenActive(false);
        figure?.SetActive(true);
        // Resets a rotating stage, so that the model starts facing the camera.
        if (figure != null)
            stage!.LocalRotation = Quaternion.Identity;
    }
}
