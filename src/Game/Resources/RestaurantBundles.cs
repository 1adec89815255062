namespace Harborbite.Resources;

/// <summary>Keeps the player out of a restaurant that is not downloaded.</summary>
public static class RestaurantBundles
{
    extension(Global)
    {
        /// <summary>Whether the restaurant's bundles are on this computer. If not, the player is told.</summary>
        public static bool CheckIfHaveRestAb(int restaurant)
        {
            if (AssetsManager.IsExistGameSceneRes(restaurant))
                return true;
            MissingData.ReportRestaurant(restaurant);
            return false;
        }
    }
}
