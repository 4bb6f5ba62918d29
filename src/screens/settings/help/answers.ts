import {useLingui} from '@lingui/react/macro'

export interface Answer {
  key: string
  q: string
  a: string
}

/** What people ask most, and what to tell them. */
export function useAnswers(): Answer[] {
  const {t} = useLingui()
  return [
    {
      key: 'buying',
      q: t`How do I buy something?`,
      a: t`Open what you like and put it in your basket, or order it at once. You find the order on your page, under “Your purchases”.`,
    },
    {
      key: 'returns',
      q: t`Can I send something back?`,
      a: t`Each shop says for how long it takes things back. Once yours has arrived, open the order under “Your purchases” and choose “Send it back”.`,
    },
    {
      key: 'selling',
      q: t`How do I sell?`,
      a: t`Begin a post and choose to sell something with it. Give it a price and a few good pictures: from then on it is in your shop, too.`,
    },
    {
      key: 'reporting',
      q: t`How do I report somebody?`,
      a: t`Open the menu of the post, the message or the profile and choose to report it. They never learn who did. To mute or block them, open the menu of their profile.`,
    },
    {
      key: 'signing-in',
      q: t`I can’t sign in. What now?`,
      a: t`Choose “Forgot your password?” on the sign-in page, and we send you a code for a new one. If you signed up with a phone number, the code comes as a text message.`,
    },
    {
      key: 'notifications',
      q: t`Why do I hear nothing from the app?`,
      a: t`Your phone may keep it silent. Open “Notifications” in the settings: it says so at the top, and there you choose what you hear of.`,
    },
  ]
}
