# shellcheck shell=bash
# A VPN gateway at the switch: strongSwan's charon, at 10.7.0.1. What the phone may only reach through it has the address
# 192.168.50.2. Source this after network.sh.
#
#   serve_dhcp sw0 5
#   start_gateway "remote-x { auth = xauth" "}"
#   set_up "${TUNNEL[@]}"
GATEWAY=10.7.0.1
INSIDE=192.168.50.2
# shellcheck disable=SC2034
TUNNEL=(NVVPNMODE=1 NVSGIP=$GATEWAY NVVPNAUTHTYPE=4 NVIKEXCHGMODE=2 NVIKEPSK=groupsecret NVVPNUSER=anna NVVPNPSWD=sesam)
ip address add $GATEWAY/32 dev lo
ip address add $INSIDE/32 dev lo

gateway() {
    swanctl "$@" -u "unix://$scratch/vici"
}

# load_gateway [LINE...]: with these lines in the child's settings
load_gateway() {
    cat >"$scratch/swanctl.conf" <<END
connections { phone { version = 1
    proposals = ${IKE_PROPOSALS:-aes128-sha1-modp1024}
    pools = phones
    ${CONNECTION:-}
    local { ${GATEWAY_PROOF:-auth = psk}
    }
    remote { ${PHONE_PROOF:-auth = psk}
        ${PHONE_ID:-}
    }
    ${USER_PROOF-remote-x { auth = xauth
    \}}
    children { all {
        local_ts = 0.0.0.0/0
        esp_proposals = ${ESP_PROPOSALS:-aes128-sha1}
        $(printf '%s\n' "$@")
    } } } }
pools { phones { addrs = 10.99.0.5-10.99.0.20
    dns = $INSIDE
    } }
secrets {
    ike { secret = ${IKE_SECRET:-groupsecret}
        ${PHONE_ID:-}
    }
    xauth { id = anna
        secret = ${USER_PASSWORD:-sesam}
    } }
END
    gateway --load-all -f "$scratch/swanctl.conf" >"$scratch/swanctl.log" 2>&1 || fail "$(<"$scratch/swanctl.log")"
}

start_gateway() {
    cat >"$scratch/strongswan.conf" <<END
charon {
    load = random nonce openssl aes sha1 sha2 md5 des hmac gmp kdf pem pkcs1 x509 pubkey constraints revocation kernel-libipsec kernel-netlink socket-default vici xauth-generic attr
    i_dont_care_about_security_and_use_aggressive_mode_psk = yes
    plugins { vici { socket = unix://$scratch/vici
    } }
    filelog { log { path = $scratch/charon.log
        ike = ${CHARON_LOG:-2}
        flush_line = yes
    } }
}
END
    rm -f "$scratch/vici"
    STRONGSWAN_CONF=$scratch/strongswan.conf /usr/lib/ipsec/charon >/dev/null 2>&1 &
    gateway_process=$!
    until_true test -S "$scratch/vici"
    load_gateway "$@"
}

# As a power failure does it.
kill_gateway() {
    kill -KILL "$gateway_process"
    wait "$gateway_process" 2>/dev/null || true
    rm -f /run/charon.pid
    ip link delete ipsec0 2>/dev/null || true
}

has_tunnel() {
    gateway -l | grep INSTALLED
}

# What the capture on the phone's cable shows of others than the gateway and the DHCP server.
clear_packets() {
    tshark -r "$scratch/wire.pcap" -Y "ip && !dhcp && !isakmp && !udpencap && !esp" 2>/dev/null
}
