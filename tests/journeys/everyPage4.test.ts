/*
 * Hands visitPages index 4; no sibling passes the same index.
 */
import { visitPages } from './visits'

visitPages(4, 6)
