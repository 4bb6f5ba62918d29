/*
 * Answers from `preview.model`: without one, memory, model and year are null; with one, memory
 * defaults to 8 × 1,073,741,824 bytes.
 */
import type {Hardware} from './hardware'
import {preview} from './preview'

const GIGABYTE = 1_073_741_824

export const readHardware = (): Hardware =>
  preview.model
    ? {
        memory: (preview.model.gigabytes ?? 8) * GIGABYTE,
        model: 'Preview',
        year: 2024,
        is64Bit: true,
      }
    : {memory: null, model: null, year: null, is64Bit: true}

export const isRealPhone = (): boolean => true
