import * as Updates from 'expo-updates'

/** Replaces the app's script over the air, without a new version from the store. */
export const updateService = {
  isEnabled: Updates.isEnabled,
  /** Under which name the running script was published; nothing for the one that was built in. */
  channel: Updates.channel ?? undefined,
  /** Sent along with every check from now on. */
  setParam: (key: string, value: string): Promise<void> => Updates.setExtraParamAsync(key, value),
  async isAvailable(): Promise<boolean> {
    return (await Updates.checkForUpdateAsync()).isAvailable
  },
  /** What was downloaded takes over at the next start. */
  async download(): Promise<void> {
    await Updates.fetchUpdateAsync()
  },
  reload: (): Promise<void> => Updates.reloadAsync(),
}
