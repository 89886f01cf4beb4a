import { requireOptionalNativeModule } from 'expo';

/** What the phone knows about how this app got onto it. */
export type DistributionInfo = {
  /** Package name of the store that installed the app. */
  installer?: string | null;
  /** SHA-256 digests of the signing certificates, as colon-separated pairs. */
  signingCerts?: string[];
  /** "missing" on a phone without Google Play services. */
  gms?: string;
};

export function distributionInfo(): DistributionInfo | null {
  return requireOptionalNativeModule<DistributionInfo>('NuvelDistribution');
}
