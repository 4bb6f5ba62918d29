export interface Label {
  $type?: 'com.atproto.label.defs#label'
  ver?: number
  /** The DID that placed the label. */
  src: string
  /** What is labelled: the address of a record, or a DID. */
  uri: string
  cid?: string
  val: string
  /** True when this entry takes an earlier label back. */
  neg?: boolean
  cts: string
  exp?: string
}

export interface SelfLabels {
  $type?: 'com.atproto.label.defs#selfLabels'
  values: {val: string}[]
}

export interface LabelValueDefinitionStrings {
  lang: string
  name: string
  description: string
}

/** How a labeler describes one of its own label values. */
export interface LabelValueDefinition {
  $type?: 'com.atproto.label.defs#labelValueDefinition'
  identifier: string
  severity: 'inform' | 'alert' | 'none' | (string & {})
  blurs: 'content' | 'media' | 'none' | (string & {})
  defaultSetting?: 'ignore' | 'warn' | 'hide' | (string & {})
  adultOnly?: boolean
  locales: LabelValueDefinitionStrings[]
}

export interface LabelTypes {
  'com.atproto.label.defs#label': Label
  'com.atproto.label.defs#selfLabels': SelfLabels
  'com.atproto.label.defs#labelValueDefinition': LabelValueDefinition
}
