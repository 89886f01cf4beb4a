package iq.nuvel.phone

import android.app.Activity
import com.google.android.play.core.appupdate.AppUpdateInfo
import com.google.android.play.core.appupdate.AppUpdateManager
import com.google.android.play.core.appupdate.AppUpdateManagerFactory
import com.google.android.play.core.appupdate.AppUpdateOptions
import com.google.android.play.core.install.InstallState
import com.google.android.play.core.install.InstallStateUpdatedListener
import com.google.android.play.core.install.model.AppUpdateType
import com.google.android.play.core.install.model.InstallStatus
import com.google.android.play.core.install.model.UpdateAvailability
import expo.modules.kotlin.Promise
import expo.modules.kotlin.exception.CodedException
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

private const val STATUS_EVENT = "NuvelInAppUpdateStatus"

internal class StoreUpdateException(cause: Exception) :
  CodedException("The store's update service failed: ${cause.localizedMessage}", cause)

class InAppUpdateModule : Module() {
  private val context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  private val updates: AppUpdateManager by lazy { AppUpdateManagerFactory.create(context) }

  private val onStatus = InstallStateUpdatedListener { state: InstallState ->
    sendEvent(
      STATUS_EVENT,
      mapOf(
        "installStatus" to installStatus(state.installStatus()),
        "bytesDownloaded" to state.bytesDownloaded().toDouble(),
        "totalBytesToDownload" to state.totalBytesToDownload().toDouble(),
        "errorCode" to state.installErrorCode()
      )
    )
  }

  override fun definition() = ModuleDefinition {
    Name("NuvelInAppUpdate")

    Events(STATUS_EVENT)
    OnStartObserving { updates.registerListener(onStatus) }
    OnStopObserving { updates.unregisterListener(onStatus) }

    AsyncFunction("checkUpdate") { promise: Promise ->
      updates.appUpdateInfo
        .addOnSuccessListener { info -> promise.resolve(describe(info)) }
        .addOnFailureListener { promise.reject(StoreUpdateException(it)) }
    }

    AsyncFunction("startUpdate") { mode: String, promise: Promise ->
      val type = if (mode == "immediate") AppUpdateType.IMMEDIATE else AppUpdateType.FLEXIBLE
      // What the store said before may start one flow only, so it is asked anew.
      updates.appUpdateInfo
        .addOnSuccessListener { info -> start(info, AppUpdateOptions.defaultOptions(type), promise) }
        .addOnFailureListener { promise.reject(StoreUpdateException(it)) }
    }

    AsyncFunction("completeUpdate") { promise: Promise ->
      updates.completeUpdate()
        .addOnSuccessListener { promise.resolve(true) }
        .addOnFailureListener { promise.resolve(false) }
    }
  }

  private fun start(info: AppUpdateInfo, options: AppUpdateOptions, promise: Promise) {
    val activity = appContext.currentActivity
    if (activity == null || !info.isUpdateTypeAllowed(options)) {
      promise.resolve("not_started")
      return
    }
    updates.startUpdateFlow(info, activity, options)
      .addOnSuccessListener { result ->
        promise.resolve(
          when (result) {
            Activity.RESULT_OK -> "accepted"
            Activity.RESULT_CANCELED -> "canceled"
            else -> "failed"
          }
        )
      }
      .addOnFailureListener { promise.reject(StoreUpdateException(it)) }
  }

  private fun describe(info: AppUpdateInfo): Map<String, Any?> = mapOf(
    "installer" to (Installation(context).installer() ?: ""),
    "availability" to when (info.updateAvailability()) {
      UpdateAvailability.UPDATE_AVAILABLE -> "available"
      UpdateAvailability.DEVELOPER_TRIGGERED_UPDATE_IN_PROGRESS -> "in_progress"
      UpdateAvailability.UPDATE_NOT_AVAILABLE -> "none"
      else -> "unknown"
    },
    "installStatus" to installStatus(info.installStatus()),
    "immediateAllowed" to info.isUpdateTypeAllowed(AppUpdateType.IMMEDIATE),
    "flexibleAllowed" to info.isUpdateTypeAllowed(AppUpdateType.FLEXIBLE),
    "stalenessDays" to info.clientVersionStalenessDays()
  )

  private fun installStatus(status: Int): String = when (status) {
    InstallStatus.PENDING -> "pending"
    InstallStatus.DOWNLOADING -> "downloading"
    InstallStatus.DOWNLOADED -> "downloaded"
    InstallStatus.INSTALLING -> "installing"
    InstallStatus.INSTALLED -> "installed"
    InstallStatus.FAILED -> "failed"
    InstallStatus.CANCELED -> "canceled"
    else -> "unknown"
  }
}
