import {localDateKey} from '@/lib/days'
import type {Backup} from '@/lib/distribution/api/types'
import {saveAndShare} from '@/lib/distribution/files'
import {dayClock} from '@/lib/strings/clock'

/** Taken on request, or of what was deleted. */
export type BackupKind = 'backup' | 'before-delete'

export function backupFileName(kind: BackupKind, now = new Date()) {
  return `distribution-${kind}-${localDateKey(now)}-${dayClock(now).replace(':', '')}.json`
}

/** Offers a copy to other apps, so that it is kept outside of this one. */
export const saveBackupFile = (backup: Backup, kind: BackupKind, dialogTitle: string) =>
  saveAndShare({
    fileName: backupFileName(kind),
    text: JSON.stringify(backup),
    mimeType: 'application/json',
    dialogTitle,
  })

/** Nothing for any other JSON. What is none fails with the parser’s words. */
export function parseBackup(text: string): Backup | undefined {
  const value: Partial<Backup> | null = JSON.parse(text)
  return value?.version === 1 && value.tables ? (value as Backup) : undefined
}

/** A backend may write them as texts. */
export const sumOf = (counts: Record<string, number | string> = {}) =>
  Object.values(counts).reduce<number>((sum, count) => sum + (Number(count) || 0), 0)
