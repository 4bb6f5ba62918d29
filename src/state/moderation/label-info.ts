import {useLingui} from '@lingui/react/macro'
import type {Label} from '@/atproto/lexicon/label'
import {getDefinition, getLabelStrings} from '@/lib/moderation/labels'
import {useLanguagePrefs} from '@/state/preferences'
import {useLabelDefinitions} from '@/state/queries/preferences/label-definitions'

/** A label in the reader's language, with its meaning and who stands behind it. */
export function useLabelInfo(label: Label) {
  const {appLanguage} = useLanguagePrefs()
  const {labelDefs, labelers} = useLabelDefinitions()
  const globalStrings = useGlobalLabelStrings()
  const def = getDefinition(labelDefs, label)
  return {
    label,
    def,
    strings: getLabelStrings(appLanguage, globalStrings, def),
    labeler: labelers.find(({creator}) => creator.did === label.src),
  }
}

/** Whom or what a report or an appeal about a label is about. */
export function useLabelSubject({label}: {label: Pick<Label, 'uri' | 'cid'>}) {
  const {uri, cid} = label
  return {subject: cid ? {uri, cid} : {did: uri}}
}

/** The labels that mean the same everywhere. */
export function useGlobalLabelStrings(): Record<string, {name: string; description: string}> {
  const {t} = useLingui()
  return {
    '!hide': {
      name: t`Content blocked`,
      description: t`The moderators have hidden this content.`,
    },
    '!warn': {
      name: t`Content warning`,
      description: t`The moderators have put a general warning on this content.`,
    },
    '!no-unauthenticated': {
      name: t`Sign-in required`,
      description: t`This person shows their posts only to people who are signed in.`,
    },
    porn: {
      name: t`Adult content`,
      description: t`Explicit sexual pictures.`,
    },
    sexual: {
      name: t`Sexually suggestive`,
      description: t`No nudity, but sexual in tone.`,
    },
    nudity: {
      name: t`Non-sexual nudity`,
      description: t`For example, artistic nudes.`,
    },
    'graphic-media': {
      name: t`Graphic media`,
      description: t`Violent or disturbing pictures.`,
    },
  }
}
