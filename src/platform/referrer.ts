import {getInstallReferrerAsync} from 'expo-application'

export const Referrer = {
  /** What the store knows of the link that led to the installation. */
  async getGooglePlayReferrerInfoAsync(): Promise<{installReferrer: string} | undefined> {
    const installReferrer = await getInstallReferrerAsync()
    return installReferrer ? {installReferrer} : undefined
  },
}
