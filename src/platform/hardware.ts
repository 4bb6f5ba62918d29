import {
  deviceYearClass,
  isDevice,
  modelId,
  modelName,
  supportedCpuArchitectures,
  totalMemory,
} from 'expo-device'

export interface Hardware {
  /** In bytes. */
  memory: number | null
  model: string | null
  /** When phones like this one were new. */
  year: number | null
  /** No language model runs on a 32-bit phone. */
  is64Bit: boolean
}

export const readHardware = (): Hardware => ({
  memory: totalMemory,
  model: modelId ?? modelName,
  year: deviceYearClass,
  is64Bit: !!supportedCpuArchitectures?.some(name => name.includes('64')),
})

/** No emulator, which has no ears. */
export const isRealPhone = (): boolean => isDevice
