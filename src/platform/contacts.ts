import * as Contacts from 'expo-contacts/legacy'

export interface DevicePhoneNumber {
  /** As it was typed. */
  number?: string
  digits?: string
  /** Two letters, where the phone knows it. */
  countryCode?: string
  isPrimary?: boolean
}

export interface DeviceContact {
  id?: string
  contactType?: 'person' | 'company'
  name?: string
  firstName?: string
  lastName?: string
  image?: {uri?: string}
  phoneNumbers?: DevicePhoneNumber[]
}

export interface ContactsPermission {
  granted: boolean
  canAskAgain: boolean
  /** How much of the address book was opened, on systems that tell. */
  accessLevel?: string
}

export const areContactsAvailable = (): Promise<boolean> => Contacts.isAvailableAsync()

const answerOf = ({
  granted,
  canAskAgain,
  accessPrivileges,
}: Contacts.ContactsPermissionResponse): ContactsPermission => ({
  granted,
  canAskAgain,
  accessLevel: accessPrivileges,
})

export async function getContactsPermission(): Promise<ContactsPermission> {
  return answerOf(await Contacts.getPermissionsAsync())
}

export async function requestContactsPermission(): Promise<ContactsPermission> {
  return answerOf(await Contacts.requestPermissionsAsync())
}

/** Everybody in the address book, with names, numbers and pictures. */
export async function readContacts(): Promise<DeviceContact[]> {
  const {FirstName, LastName, PhoneNumbers, Image} = Contacts.Fields
  const fields = [FirstName, LastName, PhoneNumbers, Image]
  return (await Contacts.getContactsAsync({fields})).data
}
