import {deviceYearClass, isDevice, modelId, modelName, totalMemory} from 'expo-device'

export interface Hardware {
  /** In bytes. */
  memory: number | null
  model: string | null
  /** When phones like this one were new. */
  year: number | null
}

export const readHardware = (): Hardware => ({
  memory: totalMemory,
  model: modelId ?? modelName,
  year: deviceYearClass,
})

/** No emulator, which has no ears. */
export const isRealPhone = (): boolean => isDevice
