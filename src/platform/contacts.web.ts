/*
 * Answers for the address book out of the shared `preview` state, read anew at each call. Reading
 * contacts fails unless the permission is granted.
 */
import type {ContactsPermission, DeviceContact} from './contacts'
import {preview} from './preview'

export const areContactsAvailable = async (): Promise<boolean> => preview.hasContacts

const answer = (): ContactsPermission => {
  const standing = preview.permissions.contacts
  // Only a denial ends the asking: "undetermined" gives false and true here.
  return {granted: standing === 'granted', canAskAgain: standing !== 'denied'}
}

export async function getContactsPermission(): Promise<ContactsPermission> {
  return answer()
}

export async function requestContactsPermission(): Promise<ContactsPermission> {
  preview.ask('contacts')
  return answer()
}

export async function readContacts(): Promise<DeviceContact[]> {
  if (!answer().granted) throw new Error('The address book is not allowed')
  return preview.contacts
}
