/** A phone's texts and fields keep to their boxes by themselves. */
export {}
