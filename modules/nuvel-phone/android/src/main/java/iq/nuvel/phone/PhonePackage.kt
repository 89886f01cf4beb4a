package iq.nuvel.phone

import android.app.Activity
import android.app.Application
import android.app.LocaleManager
import android.content.Context
import android.os.Build
import android.os.LocaleList
import android.text.TextUtils
import android.view.View
import com.facebook.react.modules.i18nmanager.I18nUtil
import com.facebook.react.modules.network.NetworkingModule
import expo.modules.core.interfaces.ApplicationLifecycleListener
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactActivityLifecycleListener
import java.io.File
import java.util.Locale

private const val LAYOUT_SETTINGS = "com.facebook.react.modules.i18nmanager.I18nUtil"
private const val LAYOUT_CHOSEN = "RCTI18nUtil_forceRTL"

class PhonePackage : Package {
  /** The small process that restarts the app must not touch the settings that this one has just changed. */
  override fun createApplicationLifecycleListeners(context: Context): List<ApplicationLifecycleListener> =
    if (processName() == context.packageName) listOf(FirstDirection(), SpokenLanguage(), SafeWrites()) else emptyList()

  override fun createReactActivityLifecycleListeners(activityContext: Context): List<ReactActivityLifecycleListener> =
    listOf(LaterArrivals(activityContext as Activity))

  private fun processName() = File("/proc/self/cmdline").readText().substringBefore('\u0000')
}

/**
 * The first start follows the phone's language. The toolkit alone would look at the first locale that
 * the system knows, which is never an Arabic one, and an Arabic phone would open the app in English.
 */
private class FirstDirection : ApplicationLifecycleListener {
  override fun onCreate(application: Application) {
    val settings = application.getSharedPreferences(LAYOUT_SETTINGS, Context.MODE_PRIVATE)
    if (settings.contains(LAYOUT_CHOSEN)) return
    val fromTheRight =
      TextUtils.getLayoutDirectionFromLocale(Locale.getDefault()) == View.LAYOUT_DIRECTION_RTL
    I18nUtil.instance.allowRTL(application, fromTheRight)
    I18nUtil.instance.forceRTL(application, fromTheRight)
  }
}

/**
 * A screen reader's voice, and the words that Android itself puts into the app, follow the language that
 * Android knows of: the phone's, unless it is told that the app speaks another.
 */
private class SpokenLanguage : ApplicationLifecycleListener {
  override fun onCreate(application: Application) {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.TIRAMISU) return
    val spoken = Locale.forLanguageTag(if (I18nUtil.instance.isRTL(application)) "ar-IQ" else "en")
    if (spoken.language == Locale.getDefault().language) return
    application.getSystemService(LocaleManager::class.java).applicationLocales = LocaleList(spoken)
  }
}

/** Stands before the first call goes out: the app's code has not been loaded yet. */
private class SafeWrites : ApplicationLifecycleListener {
  override fun onCreate(application: Application) {
    NetworkingModule.setCustomClientBuilder { it.addInterceptor(SentOnce) }
  }
}
