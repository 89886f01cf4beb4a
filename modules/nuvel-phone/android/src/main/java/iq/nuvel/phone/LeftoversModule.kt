package iq.nuvel.phone

import android.app.NotificationManager
import android.webkit.CookieManager
import android.webkit.WebStorage
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.io.File
import java.util.UUID

/** Where the toolkit's pickers put photos, and the app's editor the smaller ones. */
private val PHOTO_FOLDERS = setOf("ImagePicker", "ImageManipulator")

/** What a person leaves behind in the app without having typed it into one of its screens. */
class LeftoversModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("NuvelLeftovers")

    AsyncFunction("clear") {
      val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
      context.getSystemService(NotificationManager::class.java).cancelAll()
      context.cacheDir.listFiles()?.filter(::isCopy)?.forEach { it.deleteRecursively() }
      // Last, as it fails on a phone whose web view is switched off.
      clearWebPages()
    }
  }

  /** Each document is copied into a folder of its own, which is named by chance. */
  private fun isCopy(folder: File) =
    folder.name in PHOTO_FOLDERS || runCatching { UUID.fromString(folder.name) }.isSuccess

  private fun clearWebPages() {
    WebStorage.getInstance().deleteAllData()
    val cookies = CookieManager.getInstance()
    cookies.removeAllCookies(null)
    cookies.flush()
  }
}
