/*
 * Hands visitPages index 0, with the count 6 its siblings share.
 */
import { visitPages } from './visits'

visitPages(0, 6)
