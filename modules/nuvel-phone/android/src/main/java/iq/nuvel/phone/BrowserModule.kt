package iq.nuvel.phone

import android.content.Intent
import android.content.pm.PackageManager
import android.net.Uri
import expo.modules.kotlin.exception.CodedException
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

internal class NoBrowserException : CodedException("No browser on this phone can open the address")

internal class NotAWebAddressException : CodedException("Only http and https addresses open in a browser")

class BrowserModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("NuvelBrowser")

    AsyncFunction("openInBrowser") { url: String -> open(Uri.parse(url)) }
  }

  /** Names the browser in the request: left to the phone, the app's own links come back to the app. */
  private fun open(address: Uri) {
    if (address.scheme?.lowercase() !in setOf("http", "https")) throw NotAWebAddressException()
    val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
    val packages = context.packageManager

    // An address without a host is taken by browsers alone.
    val anyPage = Intent(Intent.ACTION_VIEW, Uri.fromParts("https", "", null))
      .addCategory(Intent.CATEGORY_BROWSABLE)
    val preferred = packages
      .resolveActivity(anyPage, PackageManager.MATCH_DEFAULT_ONLY)
      ?.activityInfo?.packageName
    val browsers = packages
      .queryIntentActivities(anyPage, PackageManager.MATCH_ALL)
      .map { it.activityInfo.packageName }
      .filter { it != context.packageName }
    val browser = browsers.find { it == preferred } ?: browsers.firstOrNull() ?: throw NoBrowserException()

    context.startActivity(
      Intent(Intent.ACTION_VIEW, address)
        .addCategory(Intent.CATEGORY_BROWSABLE)
        .setPackage(browser)
        .addFlags(Intent.FLAG_ACTIVITY_NEW_TASK)
    )
  }
}
