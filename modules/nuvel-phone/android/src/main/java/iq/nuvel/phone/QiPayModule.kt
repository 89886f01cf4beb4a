package iq.nuvel.phone

import android.app.Activity
import android.content.Context
import android.content.Intent
import android.content.pm.PackageManager
import android.os.Bundle
import expo.modules.kotlin.Promise
import expo.modules.kotlin.exception.CodedException
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import expo.modules.kotlin.records.Field
import expo.modules.kotlin.records.Record

/** Written into the manifest from the build's settings; see plugins/withWallet.ts. */
private const val WALLET_PACKAGE = "iq.nuvel.WALLET_PACKAGE"
private const val WALLET_ACTION = "iq.nuvel.WALLET_ACTION"
private const val PAY_REQUEST = 0x5141

internal class NoWalletException : CodedException("The SuperQi wallet is not on this phone")

internal class WalletBusyException : CodedException("A wallet payment is already open")

internal class PayRequest : Record {
  @Field val paymentId: String = ""
  @Field val requestId: String = ""
  @Field val amount: String = ""
  @Field val currency: String = ""
  @Field val accountId: String = ""
  @Field val baseUrl: String = ""
  @Field val publicKey: String = ""
  @Field val language: String = "ar"
  @Field val dark: Boolean = false
}

/** Hands a payment to the SuperQi wallet and tells how it ended. */
class QiPayModule : Module() {
  private var waiting: Promise? = null

  override fun definition() = ModuleDefinition {
    Name("NuvelQiPay")

    Property("installed") { payIntent() != null }

    // On the main queue, where the wallet's answer comes in, too: it can't overtake `waiting`.
    AsyncFunction("payWithSuperQi") { request: PayRequest, promise: Promise ->
      if (waiting != null) throw WalletBusyException()
      val intent = payIntent() ?: throw NoWalletException()
      intent.putExtra("paymentId", request.paymentId)
      intent.putExtra("requestId", request.requestId)
      intent.putExtra("amount", request.amount)
      intent.putExtra("currency", request.currency)
      intent.putExtra("accountId", request.accountId)
      intent.putExtra("baseUrl", request.baseUrl)
      intent.putExtra("publicKey", request.publicKey)
      intent.putExtra("language", request.language)
      intent.putExtra("dark", request.dark)
      appContext.throwingActivity.startActivityForResult(intent, PAY_REQUEST)
      waiting = promise
    }.runOnQueue(Queues.MAIN)

    OnActivityResult { _, result ->
      if (result.requestCode == PAY_REQUEST) {
        waiting?.resolve(ending(result.resultCode, result.data?.extras))
        waiting = null
      }
    }
  }

  /** The wallet is named by its package, so that no other app can take its place. */
  private fun payIntent(): Intent? {
    val context: Context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
    val settings = context.packageManager
      .getApplicationInfo(context.packageName, PackageManager.GET_META_DATA)
      .metaData ?: return null
    val wallet = settings.getString(WALLET_PACKAGE) ?: return null
    val action = settings.getString(WALLET_ACTION) ?: return null
    val intent = Intent(action).setPackage(wallet)
    return intent.takeIf { it.resolveActivity(context.packageManager) != null }
  }

  private fun ending(resultCode: Int, answer: Bundle?): Map<String, String?> {
    val status = answer?.getString("status")
      ?: if (resultCode == Activity.RESULT_OK) "success" else "closed"
    return mapOf("status" to status, "message" to answer?.getString("message"))
  }
}
