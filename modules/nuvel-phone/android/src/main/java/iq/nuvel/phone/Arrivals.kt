package iq.nuvel.phone

import android.app.Activity
import android.content.Intent
import android.os.Bundle
import expo.modules.core.interfaces.ReactActivityLifecycleListener
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.util.concurrent.atomic.AtomicBoolean
import java.util.concurrent.atomic.AtomicReference

/**
 * What brought the app to the front: a link or a tapped notification, each handed out once. Android goes
 * on naming what once started the app whenever it builds the screen anew, even days later.
 */
object Arrivals {
  private val link = AtomicReference<String?>()
  private val tap = AtomicBoolean()

  /** Called by the main activity alone (plugins/withArrivals.ts): it hands the saved state to nobody. */
  fun noteStart(intent: Intent, savedState: Bundle?) {
    val isFromHistory = intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedState == null && !isFromHistory) note(intent)
  }

  internal fun note(intent: Intent) {
    if (intent.action == Intent.ACTION_VIEW) intent.dataString?.let(link::set)
    // The names that the push service gives its messages.
    if (intent.hasExtra("google.message_id") || intent.hasExtra("message_id")) tap.set(true)
  }

  internal fun takeLink(): String? = link.getAndSet(null)

  internal fun takeTap(): Boolean = tap.getAndSet(false)
}

/** Hears of what arrives while the app runs before the toolkit tells the app's code of it. */
internal class LaterArrivals(private val activity: Activity) : ReactActivityLifecycleListener {
  override fun onNewIntent(intent: Intent): Boolean {
    // The push client looks for the tapped message there.
    activity.intent = intent
    Arrivals.note(intent)
    return false
  }
}

class ArrivalsModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("NuvelArrivals")

    Function("takeLink") { Arrivals.takeLink() }
    Function("takeTap") { Arrivals.takeTap() }
  }
}
