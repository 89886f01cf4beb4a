package iq.nuvel.phone

import androidx.core.view.WindowCompat
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

class SystemBarsModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("NuvelSystemBars")

    Function("setNavigationBarStyle") { dark: Boolean -> colourIcons(dark) }
  }

  private fun colourIcons(dark: Boolean) {
    val activity = appContext.currentActivity ?: return
    activity.runOnUiThread {
      val window = activity.window
      WindowCompat.getInsetsController(window, window.decorView).isAppearanceLightNavigationBars = !dark
    }
  }
}
